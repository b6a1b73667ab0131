/*
 * Shows popups one after another. ShowPopup puts the request in the popup's own queue and the
 * popup in popupQueue, then starts ShowQueuedPopups unless it is already running. That loop takes
 * one popup at a time, shows it and awaits WaitPopupAsync before it goes on. A request that cannot
 * be shown, fails or is cancelled is ended, so that the next popup gets its turn.
 */
namespace Quorvell.UIPanels;

public partial class UIPanelService
{
    Queue<UIPanel> popupQueue = [];
    bool popupIsActive;

    public virtual void RemovePanelFromPopupQueue(PanelID _panel)
    {
        foreach (var popup in popupQueue.Where(popup => popup.PanelId == _panel))
            popup.ClearPopupQueue(_clearLastEntry: true);
        popupQueue = new(popupQueue.Where(popup => popup.PanelId != _panel));
    }

    internal void ShowPopup(UIPanel _popup, PopupSettings request, bool _clearQueue)
    {
        // Must come before the clearing below, which passes false for _clearLastEntry to this
        // popup alone, to spare the request just added.
        _popup.QueuedPopupSettings.Enqueue(request);
        if (_clearQueue)
        {
            popupQueue.Clear();
            foreach (var panel in loadedPanelLookup.Values)
                panel.ClearPopupQueue(_clearLastEntry: panel != _popup);
        }
        // A popup is queued once per request, so the same panel can be in the queue several times.
        popupQueue.Enqueue(_popup);
        if (!popupIsActive)
            ShowQueuedPopups().Forget();
    }

    async Task ShowQueuedPopups()
    {
        // Set before the first await, so a ShowPopup call during the loop only adds to the queue.
        popupIsActive = true;
        while (popupQueue.TryDequeue(out var popup))
            try
            {
                await ShowNextRequest(popup);
            }
            catch (Exception error)
            {
                // Caught per popup, so that one failure neither ends the loop nor leaves
                // popupIsActive set.
                QVLog.Error(error.ToString());
            }
        popupIsActive = false;
    }

    async Task ShowNextRequest(UIPanel popup)
    {
        var request = popup.QueuedPopupSettings.FirstOrDefault();
        if (request is { IsCancelled: true })
            popup.QueuedPopupSettings.Dequeue();
        else if (!await TryShowAndWait(popup))
            CancelRequestAndHide(popup, request);
    }

    async Task<bool> TryShowAndWait(UIPanel popup)
    {
        try
        {
            Show(popup.PanelId);
            // Show does nothing if the popup is locked.
            if (!popup.Object.IsActiveSelf)
                return false;
            // ApplyQueuedPopupSettings also removes the request from the popup's queue.
            popup.ApplyQueuedPopupSettings();
            await popup.WaitPopupAsync();
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception error)
        {
            QVLog.Error(error.ToString());
            return false;
        }
    }

    void CancelRequestAndHide(UIPanel popup, PopupSettings? request)
    {
        // ApplyQueuedPopupSettings may have removed the request already. Without this check, the
        // Dequeue would drop the request that follows it.
        var isStillQueued = request is not null && popup.QueuedPopupSettings.FirstOrDefault() == request;
        if (isStillQueued)
            popup.QueuedPopupSettings.Dequeue();
        request?.ReportResult(UIPanel.PopupResult_Cancel);
        // A panel created on demand may have left the lookup when it closed.
        if (loadedPanelLookup.ContainsKey(popup.PanelId))
            Hide(popup.PanelId);
    }
}
