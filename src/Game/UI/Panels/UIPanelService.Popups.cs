namespace Quorvell.UIPanels;

// Shows popups one after the other. Each popup keeps its own waiting requests in QueuedPopupSettings. popupQueue only
// contains the order in which the popups appear.
public partial class UIPanelService
{
    // A popup with several waiting requests is in this queue several times.
    readonly Queue<UIPanel> popupQueue = [];

    bool popupIsActive;

    public virtual void RemovePanelFromPopupQueue(PanelID _panel)
    {
        var otherPopups = popupQueue.Where(popup => popup.PanelId != _panel).ToArray();
        foreach (var popup in popupQueue)
            if (popup.PanelId == _panel)
                popup.ClearPopupQueue(_clearLastEntry: true);
        popupQueue.Clear();
        foreach (var popup in otherPopups)
            popupQueue.Enqueue(popup);
    }

    internal void ShowPopup(UIPanel _popup, bool _clearQueue)
    {
        if (_clearQueue)
        {
            popupQueue.Clear();
            // The last request of _popup is the one that will be shown now, so only that request stays.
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
                QVLog.Error(error.ToString());
            }
        popupIsActive = false;
    }

    async Task ShowNextRequest(UIPanel popup)
    {
        var request = popup.QueuedPopupSettings.FirstOrDefault();
        if (request is { IsCancelled: true })
            popup.QueuedPopupSettings.Dequeue();
        else if (!await ShowUntilAnswered(popup))
            DiscardRequest(popup, request);
    }

    /// <summary>Returns false if the popup could not be shown, or if the request was cancelled.</summary>
    async Task<bool> ShowUntilAnswered(UIPanel popup)
    {
        try
        {
            Show(popup.PanelId);
            // Show does nothing if the popup is locked.
            if (!popup.Object.IsActiveSelf)
                return false;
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

    void DiscardRequest(UIPanel popup, PopupSettings? request)
    {
        var wasNeverShown = request is not null && popup.QueuedPopupSettings.FirstOrDefault() == request;
        if (wasNeverShown)
            popup.QueuedPopupSettings.Dequeue();
        request?.Answer(UIPanel.PopupResult_Cancel);
        if (loadedPanelLookup.ContainsKey(popup.PanelId))
            Hide(popup.PanelId);
    }
}
