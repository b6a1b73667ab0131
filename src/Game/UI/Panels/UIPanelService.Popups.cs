namespace Quorvell.UIPanels;

// Popups are shown one at a time, in the order in which they were requested.
public partial class UIPanelService
{
    /// <summary>Contains each panel once for each of its waiting requests.</summary>
    readonly Queue<UIPanel> popupQueue = [];

    bool popupIsActive;

    /// <summary>
    /// Removes all waiting requests of a popup and answers them with "Cancel". A visible request stays.
    /// </summary>
    public virtual void RemovePanelFromPopupQueue(PanelID _panel)
    {
        var others = popupQueue.Where(panel => panel.PanelId != _panel).ToArray();
        foreach (var panel in popupQueue)
            if (panel.PanelId == _panel)
                panel.ClearPopupQueue(_clearLastEntry: true);
        popupQueue.Clear();
        foreach (var panel in others)
            popupQueue.Enqueue(panel);
    }

    /// <summary>
    /// Adds the newest request of a popup to the queue. If no other popup is visible, this one is shown before the
    /// method returns.
    /// </summary>
    internal void ShowPopup(UIPanel _popup, bool _clearQueue)
    {
        if (_clearQueue)
        {
            popupQueue.Clear();
            foreach (var panel in loadedPanelLookup.Values)
                panel.ClearPopupQueue(_clearLastEntry: panel != _popup);
        }
        popupQueue.Enqueue(_popup);
        if (!popupIsActive)
            ShowQueuedPopups().Forget();
    }

    async Task ShowQueuedPopups()
    {
        popupIsActive = true;
        while (popupQueue.TryDequeue(out var popup))
            try
            {
                await ShowNextRequest(popup);
            }
            catch (Exception error)
            {
                // If closing one popup fails, the next ones are shown anyway.
                QVLog.Error(error.ToString());
            }
        popupIsActive = false;
    }

    /// <summary>Shows a request until it is answered. If it cannot be shown, answers it with "Cancel".</summary>
    async Task ShowNextRequest(UIPanel popup)
    {
        popup.QueuedPopupSettings.TryPeek(out var request);
        if (request is { IsCancelled: true })
        {
            popup.QueuedPopupSettings.Dequeue();
            return;
        }
        try
        {
            Show(popup.PanelId);
            // A locked popup stays hidden, so nobody could answer the request.
            if (popup.Object.IsActiveSelf)
            {
                popup.ApplyQueuedPopupSettings();
                await popup.WaitPopupAsync();
                return;
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            QVLog.Error(error.ToString());
        }
        CancelRequest(popup, request);
    }

    void CancelRequest(UIPanel popup, PopupSettings? request)
    {
        if (popup.QueuedPopupSettings.TryPeek(out var next) && next == request)
            popup.QueuedPopupSettings.Dequeue();
        request?.Answer(UIPanel.PopupResult_Cancel);
        if (loadedPanelLookup.ContainsKey(popup.PanelId))
            Hide(popup.PanelId);
    }
}
