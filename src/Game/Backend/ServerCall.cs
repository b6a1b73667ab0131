using Korvu.Game.UI.Alerts;
using Korvu.Realtime;

namespace Korvu.Game.Backend;

/// <summary>
/// Calls the server for a screen. A popup blocks the input until the call has ended. If the call fails, the player sees
/// the reason, so the screen only has to handle the result.
/// <code>
/// if (await ServerCall.Run(() => cards.SaveCardCraftingAction(ids, amounts)))
///     ShowNewCards();
/// </code>
/// </summary>
public sealed class ServerCall
{
    // If several calls run at the same time, each of them finds its own object here.
    static readonly AsyncLocal<ServerCall?> current = new();
    static readonly Color AlertColor = Color.Parse("#FF6B5E");
    static int waitingCallCount;

    LocSubstring? failureText;

    ServerCall() { }

    /// <summary>Returns whether the call was successful.</summary>
    public static async Task<bool> Run(Func<Task> call, LocID? title = null) => (await Run(async () =>
    {
        await call();
        return true;
    }, title)).Succeeded;

    public static async Task<ServerOutcome<T>> Run<T>(Func<Task<T>> call, LocID? title = null)
    {
        var serverCall = current.Value = new ServerCall();
        ShowWaiting(title);
        T? value = default;
        try
        {
            value = await call();
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
            serverCall.failureText ??= (error.InnerException as CallFailedException)?.Message is { } reason
                ? RefusalTranslator.Translate(reason) : LocIDs.ServerWarning_Title;
        }
        finally
        {
            HideWaiting();
        }
        if (serverCall.failureText is not null)
            Service.TryGet<TextAlertService>()?.ShowTextAlert(serverCall.failureText.SubString, _color: AlertColor);
        return new ServerOutcome<T>(serverCall.failureText is null, value);
    }

    /// <summary>Stores the reason for a refusal. The player sees it when the call has ended.</summary>
    internal static void StoreRefusal(string reason) =>
        current.Value?.failureText ??= string.IsNullOrEmpty(reason) ? LocIDs.ServerWarning_Desc
            : RefusalTranslator.Translate(reason);

    internal static void StoreServerFailure() => current.Value?.failureText ??= LocIDs.ServerWarning_Title;

    static void ShowWaiting(LocID? title)
    {
        if (waitingCallCount++ == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().Show(title ?? LocIDs.Empty_Loc_String);
    }

    static void HideWaiting()
    {
        if (--waitingCallCount == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().StopWaiting();
    }
}
