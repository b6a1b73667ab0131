namespace Quorvell.UIPanels;

// Any panel can be a popup. Requests to show it wait in a queue, and each gets its own answer.
public partial class UIPanel
{
    public const string PopupResult_Cancel = "Cancel";
    public const string PopupResult_Confirm = "Confirm";

    PopupSettings visiblePopupSettings = new();

    /// <summary>The next request, which is still being prepared.</summary>
    public PopupSettings CurrentPopupSettings { get; set; } = new();

    internal Queue<PopupSettings> QueuedPopupSettings { get; } = [];

    public UIPanel OnPopupShown(Action<UIPanel> _callback)
    {
        CurrentPopupSettings.OnShown = _callback;
        return this;
    }

    /// <summary>
    /// Locks the popup as soon as it is visible. It cannot be closed until one of its buttons unlocks it.
    /// </summary>
    public UIPanel LockWhenShown() => OnPopupShown(static popup => popup.Locked = true);

    /// <summary>Adds the prepared request to the queue. The result says how the player closed the popup.</summary>
    /// <param name="_clearQueue">
    /// Whether to remove all earlier requests, also those for other popups. They are answered with "Cancel".
    /// </param>
    public Task<string> ShowPopupAsync(bool _clearQueue = false, CancellationToken _cancellationToken = default)
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.CreateCompletionSource<string>();
        _cancellationToken.Register(() => source.TrySetCanceled(_cancellationToken));
        QueuedPopupSettings.Enqueue(CurrentPopupSettings);
        CurrentPopupSettings = new PopupSettings();
        UIPanelService.ShowPopup(this, _clearQueue);
        return source.Task;
    }

    public void ShowPopup(Action<string>? _onClosed = null, bool _clearQueue = false)
    {
        ShowAndReport().Forget();

        async Task ShowAndReport()
        {
            var result = await ShowPopupAsync(_clearQueue);
            _onClosed?.Invoke(result);
        }
    }

    /// <summary>
    /// Shows the prepared request at once, ahead of the queue. If another request is visible, it is answered with
    /// "Cancel".
    /// </summary>
    protected Task<string> ShowPopupNow()
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.CreateCompletionSource<string>();
        visiblePopupSettings.Answer(PopupResult_Cancel);
        (visiblePopupSettings, CurrentPopupSettings) = (CurrentPopupSettings, new PopupSettings());
        UIPanelService.Show(PanelId);
        ApplyPopupSettings(visiblePopupSettings);
        return source.Task;
    }

    /// <summary>
    /// Waits for the answer to the visible request. Returns an empty string if it has been answered already.
    /// </summary>
    public async Task<string> WaitPopupAsync(CancellationToken _cancellationToken = default)
    {
        if (visiblePopupSettings.PopupCompletionSource is not { } source)
            return "";
        await using var registration = _cancellationToken.Register(() => source.TrySetCanceled(_cancellationToken));
        return await source.Task;
    }

    public void UI_ClosePopup_Confirm() => UI_ClosePopup_Custom(PopupResult_Confirm);

    public void UI_ClosePopup_Cancel() => UI_ClosePopup_Custom(PopupResult_Cancel);

    public void UI_ClosePopup_Custom(string _result)
    {
        visiblePopupSettings.Answer(_result);
        UIPanelService.Hide(PanelId);
    }

    /// <summary>Shows the texts of a request.</summary>
    public virtual void ApplyPopupSettings(PopupSettings _settings) { }

    /// <summary>Shows the oldest waiting request.</summary>
    internal void ApplyQueuedPopupSettings()
    {
        if (!QueuedPopupSettings.TryDequeue(out var request))
            return;
        visiblePopupSettings = request;
        ApplyPopupSettings(request);
        request.OnShown?.Invoke(this);
    }

    /// <summary>Removes the waiting requests and answers them with "Cancel".</summary>
    /// <param name="_clearLastEntry">Whether to remove the newest request as well.</param>
    internal void ClearPopupQueue(bool _clearLastEntry)
    {
        while (QueuedPopupSettings.Count > (_clearLastEntry ? 0 : 1))
            QueuedPopupSettings.Dequeue().Answer(PopupResult_Cancel);
    }
}
