using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>
/// Runs the visible steps of a match one after the other. Once the end of the turn has its place in the queue, nothing else gets
/// one until it is over. A step is over when nothing moves any more on the copy of the match either.
/// </summary>
public sealed class GameplayActionQueue : Component
{
    /// <summary>Seconds after which a step is given up.</summary>
    public const float Patience = 10;

    const float EndTurnDelay = 0.4f;

    /// <summary>
    /// How long the referee may take to say what was drawn: longer than he can be away without losing his seat. Lines are mended
    /// in real time, however fast the game runs.
    /// </summary>
    static readonly TimeSpan RefereePatience = 2 * RoomEndpoint.Patience;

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

    /// <summary>Queues what the referee has told. It happens in any case: at once if the queue does not take it.</summary>
    public void QueueTold(IEnumerator steps) => QueueAction(new ActionQueueItem(steps, () => StartRoutine(steps)));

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
            for (var start = Stopwatch.GetTimestamp(); routine.IsDone && !GameplayService.steps.IsSettled && Stopwatch.GetElapsedTime(start) < RefereePatience;)
            {
                yield return null;
                // Either he comes back, or his seat is lost and the match with it.
                if (Object.GetInParents<LineWatch>() is { Broken: not BrokenLine.None })
                    start = Stopwatch.GetTimestamp();
            }
            if (!routine.IsDone || !GameplayService.steps.IsSettled)
                GiveUp(item, routine);
            actionIsPlaying = false;
        }
    }

    void GiveUp(ActionQueueItem item, Routine routine)
    {
        Log.Warning($"A step of the match did not come to its end: {item.queueFunction}");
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
