/*
 * Runs a call, with a waiting popup while at least one call is open, and turns a failure into one
 * alert and a result with Succeeded set to false. Code deeper in the call can report a failure
 * without throwing, through MarkCurrentAsRefused or MarkCurrentAsFailed, which find the running
 * call in an AsyncLocal. The first failure text is kept.
 */
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;

namespace Korvu.Game.Backend;

/// <summary>Blocks input with a popup during a call to the server, and tells the player if the call fails.</summary>
public sealed class ServerCall
{
    static readonly AsyncLocal<ServerCall?> current = new();
    static readonly Color AlertColor = Color.Parse("#FF6B5E");
    static int waitingCallCount;

    LocSubstring? failureText;

    ServerCall() { }

    public static async Task<bool> Try(Func<Task> call, LocID? title = null) => (await Try(async () =>
    {
        await call();
        return true;
    }, title)).Succeeded;

    public static async Task<ServerCallResult<T>> Try<T>(Func<Task<T>> call, LocID? title = null)
    {
        // The value flows into the awaited call but not back to the caller of Try, so a nested Try
        // marks its own failure and not the outer one.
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
            // A CallFailedException inside the error carries a reason that can be translated.
            // Other errors get the general text.
            serverCall.failureText ??= (error.InnerException as CallFailedException)?.Message is { } reason
                ? RefusalTranslator.Translate(reason) : LocIDs.ServerWarning_Title;
        }
        finally
        {
            HideWaiting();
        }
        if (serverCall.failureText is not null)
            Service.TryGet<TextAlertService>()?.ShowTextAlert(serverCall.failureText.SubString, _color: AlertColor);
        return new ServerCallResult<T>(serverCall.failureText is null, value);
    }

    internal static void MarkCurrentAsRefused(string reason) =>
        current.Value?.failureText ??= string.IsNullOrEmpty(reason) ? LocIDs.ServerWarning_Desc
            : RefusalTranslator.Translate(reason);

    internal static void MarkCurrentAsFailed() => current.Value?.failureText ??= LocIDs.ServerWarning_Title;

    static void ShowWaiting(LocID? title)
    {
        // With two overlapping calls the count goes 1, 2, 1, 0: the first opens the popup with its
        // title, and the last to finish closes it.
        if (waitingCallCount++ == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().Show(title ?? LocIDs.Empty_Loc_String);
    }

    static void HideWaiting()
    {
        if (--waitingCallCount == 0 && Service.TryGet<UIPanelService>() is { } panels)
            panels.GetPanel<PNL_WaitForServerPopup>().Close();
    }
}
