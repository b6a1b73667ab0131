using Korvu.Game.UI.Alerts;
using Korvu.Realtime;

namespace Korvu.Game.Backend;

/// <summary>
/// Calls the server for a screen. A popup blocks the input until there is an answer. If the server refuses or does not
/// answer, the player sees the reason. The screen only has to handle the result.
/// <code>
/// if (await ServerCall.Run(() => cards.SaveCardCraftingAction(ids, amounts)))
///     ShowNewCards();
/// </code>
/// </summary>
public sealed class ServerCall
{
    // Available in everything that the call awaits, but not in other calls at the same time.
    static readonly AsyncLocal<ServerCall?> current = new();
    static readonly Color AlertColor = Color.Parse("#FF6B5E");
    static int waiting;

    LocSubstring? failureText;

    ServerCall() { }

    /// <summary>Returns whether the call was successful.</summary>
    public static async Task<bool> Run(Func<Task> call, LocID? title = null) => (await Run(async () =>
    {
        await call();
        return true;
    }, title)).Succeeded;

    /// <summary>Returns the result of the call.</summary>
    public static async Task<ServerOutcome<T>> Run<T>(Func<Task<T>> call, LocID? title = null)
    {
        var running = current.Value = new ServerCall();
        ShowWaiting(title);
        T? value = default;
        try
        {
            value = await call();
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
            running.failureText ??= (error.InnerException as CallFailedException)?.Message is { } reason
                ? Refusals.Translate(reason) : LocIDs.ServerWarning_Title;
        }
        finally
        {
            HideWaiting();
        }
        if (running.failureText is not null)
            Service.TryGet<TextAlertService>()?.ShowTextAlert(running.failureText.SubString, _color: AlertColor);
        return new ServerOutcome<T>(running.failureText is null, value);
    }

    /// <summary>Stores the reason for a refusal, which the player sees when the call has ended.</summary>
    internal static void NoteRefusal(string reason) =>
        current.Value?.failureText ??= string.IsNullOrEmpty(reason) ? LocIDs.ServerWarning_Desc
            : Refusals.Translate(reason);

    internal static void NoteNoAnswer() => current.Value?.failureText ??= LocIDs.ServerWarning_Title;

    static void ShowWaiting(LocID? title)
    {
        if (waiting++ == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().Show(title ?? LocIDs.Empty_Loc_String);
    }

    static void HideWaiting()
    {
        if (--waiting == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().StopWaiting();
    }
}
