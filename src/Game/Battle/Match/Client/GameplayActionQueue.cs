using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>Runs the actions of a match one after the other, each with all its animations and effects.</summary>
public sealed class GameplayActionQueue : Component
{
    public const float ActionTimeoutSeconds = 10;

    const float EndTurnDelaySeconds = 0.4f;

    static readonly TimeSpan DrawnCardsTimeout = 2 * RoomEndpoint.ReconnectTimeout;

    /// <summary>The action that ends the turn, or null if no such action is waiting or running.</summary>
    public static ActionQueueItem? endTurnEnumerator;

    /// <summary>Contains played cards of every type, not only fighters.</summary>
    public List<IHandCardView> queuedFighterCards = [];

    Queue<ActionQueueItem> items = new();
    Routine? queueRoutine;
    bool actionIsPlaying;

    public bool IsIdle => items.Count == 0 && !actionIsPlaying;

    public void StartActionQueue()
    {
        StopActionQueue();
        queueRoutine = StartRoutine(RunActions());
    }

    /// <summary>Removes all waiting actions without calling their callbacks.</summary>
    public void StopActionQueue()
    {
        items = new();
        endTurnEnumerator = null;
        actionIsPlaying = false;
        queueRoutine?.Stop();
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

    /// <summary>The referee's actions must run even if the queue refuses them.</summary>
    public void QueueRefereeAction(IEnumerator action) =>
        QueueAction(new ActionQueueItem(action, () => StartRoutine(action)));

    public void EndTurnQueueAction(ActionQueueItem item)
    {
        if (endTurnEnumerator is not null)
            return;
        endTurnEnumerator = new ActionQueueItem(EndTurn(item, startsWithPause: actionIsPlaying));
        items.Enqueue(endTurnEnumerator);
    }

    public int GetQueueLength() => items.Count;

    public void AddQueuedFighter(IHandCardView view)
    {
        if (!queuedFighterCards.Contains(view))
            queuedFighterCards.Add(view);
    }

    public void RemoveQueuedFighter(IHandCardView view) => queuedFighterCards.Remove(view);

    public int FighterCardsWaitingCount() =>
        queuedFighterCards.Count(view => view.card.cardType == CardTypesEnum.Fighter);

    IEnumerator RunActions()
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
            var deadline = Time.Now + ActionTimeoutSeconds;
            while (!routine.IsDone && (Time.Now < deadline || item == endTurnEnumerator))
                yield return null;
            GameplayService.steps.ApplyAll();
            // The action may still need drawn cards that the referee has to report. The time limit uses real time,
            // because a faster game speed does not make connections faster.
            var waitStart = Stopwatch.GetTimestamp();
            while (routine.IsDone && !GameplayService.steps.IsIdle
                && Stopwatch.GetElapsedTime(waitStart) < DrawnCardsTimeout)
            {
                yield return null;
                if (this.Object.GetInParents<ConnectionMonitor>()
                    is { Problem: ConnectionProblem.OwnConnection or ConnectionProblem.Opponent })
                    waitStart = Stopwatch.GetTimestamp();
            }
            if (!routine.IsDone || !GameplayService.steps.IsIdle)
                Abort(item, routine);
            actionIsPlaying = false;
        }
    }

    void Abort(ActionQueueItem item, Routine routine)
    {
        Log.Warning($"A step of the match did not come to its end: {item.queueFunction}");
        routine.Stop();
        var endTurn = endTurnEnumerator;
        ClearActionQueue();
        if (endTurn is not null)
            items.Enqueue(endTurn);
    }

    IEnumerator EndTurn(ActionQueueItem item, bool startsWithPause)
    {
        if (startsWithPause)
            yield return Wait.Seconds(EndTurnDelaySeconds);
        yield return StartRoutine(item.queueFunction);
        endTurnEnumerator = null;
        ClearActionQueue();
    }
}
