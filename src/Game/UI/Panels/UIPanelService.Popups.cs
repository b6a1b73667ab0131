namespace Quorvell.UIPanels;

// Popups come one at a time, in the order in which they were asked for.
public partial class UIPanelService
{
    /// <summary>One entry for each request that waits on its panel.</summary>
    readonly Queue<UIPanel> popupQueue = [];

    bool popupIsActive;

    /// <summary>Takes all waiting requests of a popup back. Who waits for them hears "Cancel"; what is on the screen stays.</summary>
    public virtual void RemovePanelFromPopupQueue(PanelID _panel)
    {
        var others = popupQueue.Where(panel => panel.PanelId != _panel).ToArray();
        foreach (var panel in popupQueue)
            if (panel.PanelId == _panel)
                panel.ClearPopupQueue(true);
        popupQueue.Clear();
        foreach (var panel in others)
            popupQueue.Enqueue(panel);
    }

    /// <summary>Queues the request that the panel has just taken in. It is on the screen before this returns, unless others are first.</summary>
    internal void ShowPopup(UIPanel _popup, bool _clearQueue)
    {
        if (_clearQueue)
        {
            popupQueue.Clear();
            foreach (var panel in loadedPanelLookup.Values)
                panel.ClearPopupQueue(panel != _popup);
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
                // Taking a broken popup down can fail as well.
                QVLog.Error(error.ToString());
            }
        popupIsActive = false;
    }

    /// <summary>Whatever goes wrong with one request, it gets an answer, and the next one its turn.</summary>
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
            // A locked popup does not come, and nobody could answer it.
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
        TakeDown(popup, request);
    }

    void TakeDown(UIPanel popup, PopupSettings? request)
    {
        if (popup.QueuedPopupSettings.TryPeek(out var next) && next == request)
            popup.QueuedPopupSettings.Dequeue();
        request?.Answer(UIPanel.PopupResult_Cancel);
        if (loadedPanelLookup.ContainsKey(popup.PanelId))
            Hide(popup.PanelId);
    }
}
