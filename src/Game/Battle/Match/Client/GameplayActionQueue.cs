using Korvu.Game.Battle.Network;

namespace Korvu.Gameplay;

/// <summary>
/// Runs the visible steps of a match one after the other. Once the end of the turn has its place in the queue, nothing else gets
/// one until it is over. A step is over when nothing moves any more on the copy of the match either.
/// </summary>
public sealed class GameplayActionQueue : Component
{
    /// <summary>Seconds after which a step is given up.</summary>
    public const float Patience = 10;

    /// <summary>Seconds within which the referee has to say what was drawn, while the server can be heard.</summary>
    const float RefereePatience = 30;

    const float EndTurnDelay = 0.4f;

    /// <summary>The end of the turn that waits in the queue or runs, if any.</summary>
    public static ActionQueueItem? endTurnEnumerator;

    /// <summary>Cards that have been played and not yet landed.</summary>
    public List<IHandCardView> queuedFighterCards = [];

    Queue<ActionQueueItem> items = new();
    Routine? coordinator;
    bool actionIsPlaying;

    public bool IsIdle => items.Count == 0 && !actionIsPlaying;

    public void StartActionQueue()
    {
        StopActionQueue();
        coordinator = StartRoutine(Coordinate());
    }

    /// <summary>Drops whatever waits, without a word.</summary>
    public void StopActionQueue()
    {
        items = new();
        endTurnEnumerator = null;
        actionIsPlaying = false;
        coordinator?.Stop();
    }

    public void ClearActionQueue()
    {
        while (items.TryDequeue(out var item))
            item.failedCallback?.Invoke();
    }

    public void QueueAction(ActionQueueItem item)
    {
        if (endTurnEnumerator is null)
            items.Enqueue(item);
        else
            item.failedCallback?.Invoke();
    }

    public void EndTurnQueueAction(ActionQueueItem item)
    {
        if (endTurnEnumerator is not null)
            return;
        endTurnEnumerator = new ActionQueueItem(EndTurn(item, actionIsPlaying));
        items.Enqueue(endTurnEnumerator);
    }

    public int GetQueueLength() => items.Count;

    public void AddQueuedFighter(IHandCardView view)
    {
        if (!queuedFighterCards.Contains(view))
            queuedFighterCards.Add(view);
    }

    public void RemoveQueuedFighter(IHandCardView view) => queuedFighterCards.Remove(view);

    public int FighterCardsWaitingCount() => queuedFighterCards.Count(view => view.card.cardType == CardTypesEnum.Fighter);

    IEnumerator Coordinate()
    {
        while (true)
        {
            if (!items.TryDequeue(out var item))
            {
                yield return null;
                continue;
            }

            actionIsPlaying = true;
            var routine = StartRoutine(item.queueFunction);
            for (var end = Time.Now + Patience; !routine.IsDone && (Time.Now < end || item == endTurnEnumerator);)
                yield return null;
            GameplayService.steps.TakeAll();
            var waited = 0f;
            for (; routine.IsDone && !GameplayService.steps.IsSettled && waited < RefereePatience; waited += NetworkingService.IsServerSilent ? 0 : Time.Delta)
                yield return null;
            if (!routine.IsDone || waited >= RefereePatience)
                GiveUp(routine);
            actionIsPlaying = false;
        }
    }

    void GiveUp(Routine routine)
    {
        Log.Warning("A step of the match did not come to its end.");
        routine.Stop();
        var endTurn = endTurnEnumerator;
        ClearActionQueue();
        if (endTurn is not null)
            items.Enqueue(endTurn);
    }

    IEnumerator EndTurn(ActionQueueItem item, bool afterAnother)
    {
        if (afterAnother)
            yield return Wait.Seconds(EndTurnDelay);
        yield return StartRoutine(item.queueFunction);
        endTurnEnumerator = null;
        ClearActionQueue();
    }
}
