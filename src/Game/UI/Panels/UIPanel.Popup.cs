namespace Quorvell.UIPanels;

// A panel as a popup: requests wait in line, and each gets an answer of its own.
public partial class UIPanel
{
    public const string PopupResult_Cancel = "Cancel";
    public const string PopupResult_Confirm = "Confirm";

    PopupSettings visiblePopupSettings = new();

    /// <summary>The request that is being prepared.</summary>
    public PopupSettings CurrentPopupSettings { get; set; } = new();

    internal Queue<PopupSettings> QueuedPopupSettings { get; } = [];

    public UIPanel OnPopupShown(Action<UIPanel> _callback)
    {
        CurrentPopupSettings.OnShown = _callback;
        return this;
    }

    /// <summary>
    /// Lets only its own keys close the prepared request once it is on the screen. A lock that is there before keeps it away,
    /// and perhaps it has to wait for others.
    /// </summary>
    public UIPanel LockWhenShown() => OnPopupShown(static popup => popup.Locked = true);

    /// <summary>Sends the prepared request, and answers with how the player closed the popup.</summary>
    /// <param name="_clearQueue">Drops all requests that wait; they are answered with "Cancel".</param>
    public Task<string> ShowPopupAsync(bool _clearQueue = false, CancellationToken _cancellationToken = default)
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.NewCompletion<string>();
        _cancellationToken.Register(() => source.TrySetCanceled(_cancellationToken));
        QueuedPopupSettings.Enqueue(CurrentPopupSettings);
        CurrentPopupSettings = new PopupSettings();
        UIPanelService.ShowPopup(this, _clearQueue);
        return source.Task;
    }

    public void ShowPopup(Action<string>? _onClosed = null, bool _clearQueue = false)
    {
        Report().Forget();

        async Task Report()
        {
            var result = await ShowPopupAsync(_clearQueue);
            _onClosed?.Invoke(result);
        }
    }

    /// <summary>Brings the prepared request to the screen at once, whatever else waits in line. One that it replaces is answered with "Cancel".</summary>
    protected Task<string> ShowPopupNow()
    {
        var source = CurrentPopupSettings.PopupCompletionSource = MainThread.NewCompletion<string>();
        visiblePopupSettings.Answer(PopupResult_Cancel);
        (visiblePopupSettings, CurrentPopupSettings) = (CurrentPopupSettings, new PopupSettings());
        UIPanelService.Show(PanelId);
        ApplyPopupSettings(visiblePopupSettings);
        return source.Task;
    }

    /// <summary>The answer to the request on the screen; empty where it has been answered.</summary>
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

    /// <summary>Shows what a request says.</summary>
    public virtual void ApplyPopupSettings(PopupSettings _settings) { }

    /// <summary>Brings the oldest waiting request to the screen.</summary>
    internal void ApplyQueuedPopupSettings()
    {
        if (!QueuedPopupSettings.TryDequeue(out var next))
            return;
        visiblePopupSettings = next;
        ApplyPopupSettings(next);
        next.OnShown?.Invoke(this);
    }

    /// <summary>Drops the waiting requests, all or all but the newest. Whoever waits for them hears "Cancel".</summary>
    internal void ClearPopupQueue(bool _clearLastEntry)
    {
        while (QueuedPopupSettings.Count > (_clearLastEntry ? 0 : 1))
            QueuedPopupSettings.Dequeue().Answer(PopupResult_Cancel);
    }
}
