namespace Korvu.Game.Tests.Battle;

public class ActionQueueTests
{
    readonly List<string> events = [];

    [Fact]
    public void While_the_end_of_the_turn_is_queued_new_actions_are_refused()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.QueueAction(CreateAction("first", 1));
        queue.QueueAction(CreateAction("second", 1));
        game.Play(0.1);
        queue.EndTurnQueueAction(CreateAction("end", 0));
        queue.EndTurnQueueAction(CreateAction("end again", 0));
        queue.QueueAction(CreateAction("late", 0));
        game.Play(3);
        queue.QueueAction(CreateAction("next", 0));
        game.Play(0.1);
        Assert.Equal(["first", "late refused", "first over", "second", "second over", "end", "end over",
            "next", "next over"], events);
    }

    [Fact]
    public void An_action_that_never_ends_is_cancelled_and_the_turn_still_ends()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.QueueAction(CreateAction("endless", 1000));
        queue.QueueAction(CreateAction("waiting", 0));
        queue.EndTurnQueueAction(CreateAction("end", 0));
        game.Play(GameplayActionQueue.ActionTimeout - 0.5);
        Assert.Equal(["endless"], events);
        game.Play(1);
        Assert.Equal(["endless", "waiting refused", "end", "end over"], events);
    }

    [Fact]
    public void The_referees_messages_are_applied_even_while_the_turn_ends()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.EndTurnQueueAction(CreateAction("end", 0.1f));
        game.Play(0.05);
        queue.QueueRefereeAction(CreateAction("next turn", 0).queueFunction);
        game.Play(0.2);
        Assert.Equal(["end", "next turn", "next turn over", "end over"], events);
    }

    static GameplayActionQueue CreateQueue()
    {
        // The queue waits for the steps of the current match. This new match has none.
        GameplayService.steps = new MatchSteps(new GameState(new VisibleMatchEnvironment()));
        var queue = new SceneObject("Queue").Add<GameplayActionQueue>();
        queue.StartActionQueue();
        return queue;
    }

    ActionQueueItem CreateAction(string name, float seconds)
    {
        return new ActionQueueItem(Run(), () => events.Add(name + " refused"));

        IEnumerator Run()
        {
            events.Add(name);
            if (seconds > 0)
                yield return Wait.Seconds(seconds);
            events.Add(name + " over");
        }
    }
}
