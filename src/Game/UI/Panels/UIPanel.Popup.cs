/*
 * Adds popup requests to a panel. Callers fill CurrentPopupSettings, and showing the popup moves
 * these settings into a request and puts a fresh object in their place. ShowPopupAsync hands its
 * request to the service, while ShowPopupNow makes it visible at once. The task of a request
 * completes with the text of the button that closed the popup, or with Cancel if the panel is
 * hidden otherwise or the request is dropped from the queue.
 */
namespace Quorvell.UIPanels;

public partial class UIPanel
{
    public const string PopupResult_Cancel = "Cancel";
    public const string PopupResult_Confirm = "Confirm";

    /// <summary>
    /// Starts as an empty object, so hiding a panel that was never used as a popup reports to
    /// nobody instead of failing on null.
    /// </summary>
    PopupSettings visiblePopupSettings = new();

    /// <summary>The settings for the next call that shows this popup.</summary>
    public PopupSettings CurrentPopupSettings { get; set; } = new();

    internal Queue<PopupSettings> QueuedPopupSettings { get; } = [];

    public UIPanel OnPopupShown(Action<UIPanel> _callback)
    {
        CurrentPopupSettings.OnShown = _callback;
        return this;
    }

    /// <summary>
    /// The popup cannot be closed while it is locked. Its buttons must first set <see cref="Locked"/> to false.
    /// </summary>
    public UIPanel LockPopupWhenShown() => OnPopupShown(static popup => popup.Locked = true);

    /// <summary>Shows the popup after all waiting popups. Returns how the player closed it.</summary>
    /// <param name="_clearQueue">Whether to cancel all waiting popups first.</param>
    public Task<string> ShowPopupAsync(bool _clearQueue = false, CancellationToken _cancellationToken = default)
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.CreateCompletionSource<string>();
        // The local variable is captured because ReportResult clears the property. Cancelling
        // after an answer has no effect, as the task is already complete.
        _cancellationToken.Register(() => source.TrySetCanceled(_cancellationToken));
        (var request, CurrentPopupSettings) = (CurrentPopupSettings, new PopupSettings());
        UIPanelService.ShowPopup(this, request, _clearQueue);
        return source.Task;
    }

    public void ShowPopup(Action<string>? _onClosed = null, bool _clearQueue = false)
    {
        ShowAndReport().Forget();

        async Task ShowAndReport()
        {
            // If the task is cancelled, for example through the token of WaitPopupAsync, this
            // await throws and the callback is not called.
            var result = await ShowPopupAsync(_clearQueue);
            _onClosed?.Invoke(result);
        }
    }

    protected Task<string> ShowPopupNow()
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.CreateCompletionSource<string>();
        // The request being replaced must be answered before its settings are overwritten, or its
        // caller would keep waiting.
        visiblePopupSettings.ReportResult(PopupResult_Cancel);
        (visiblePopupSettings, CurrentPopupSettings) = (CurrentPopupSettings, new PopupSettings());
        UIPanelService.Show(PanelId);
        ApplyPopupSettings(visiblePopupSettings);
        return source.Task;
    }

    /// <summary>Returns an empty string if the player has already closed the popup.</summary>
    public async Task<string> WaitPopupAsync(CancellationToken _cancellationToken = default)
    {
        if (visiblePopupSettings.PopupCompletionSource is not { } source)
            return "";
        // Cancelling this wait cancels the request's shared task, so whoever awaits the result of
        // ShowPopupAsync is cancelled too.
        await using var registration = _cancellationToken.Register(() => source.TrySetCanceled(_cancellationToken));
        return await source.Task;
    }

    public void UI_ClosePopup_Confirm() => UI_ClosePopup_Custom(PopupResult_Confirm);

    public void UI_ClosePopup_Cancel() => UI_ClosePopup_Custom(PopupResult_Cancel);

    public void UI_ClosePopup_Custom(string _result)
    {
        // The result must be reported before hiding. Hide reports Cancel, which has no effect once
        // the completion source has been cleared.
        visiblePopupSettings.ReportResult(_result);
        UIPanelService.Hide(PanelId);
    }

    public virtual void ApplyPopupSettings(PopupSettings _settings) { }

    internal void ApplyQueuedPopupSettings()
    {
        if (!QueuedPopupSettings.TryDequeue(out var settings))
            return;
        // The request becomes the visible one before the callbacks run, so a callback that closes
        // the popup answers this request.
        visiblePopupSettings = settings;
        ApplyPopupSettings(settings);
        settings.OnShown?.Invoke(this);
    }

    internal void ClearPopupQueue(bool _clearLastEntry)
    {
        // Without _clearLastEntry the newest request stays: of three waiting, the first two
        // complete with the result Cancel. Their tasks finish normally and do not throw.
        while (QueuedPopupSettings.Count > (_clearLastEntry ? 0 : 1))
            QueuedPopupSettings.Dequeue().ReportResult(PopupResult_Cancel);
    }
}
