namespace Korvu.Game.Tests.Battle;

public class ActionQueueTests
{
    readonly List<string> events = [];

    [Fact]
    public void While_the_end_of_the_turn_is_queued_new_actions_are_refused_and_a_second_end_is_ignored()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.QueueAction(CreateAction("first", seconds: 1));
        queue.QueueAction(CreateAction("second", seconds: 1));
        game.Play(seconds: 0.1);
        queue.EndTurnQueueAction(CreateAction("end", seconds: 0));
        queue.EndTurnQueueAction(CreateAction("end again", seconds: 0));
        queue.QueueAction(CreateAction("late", seconds: 0));
        game.Play(seconds: 3);
        queue.QueueAction(CreateAction("next", seconds: 0));
        game.Play(seconds: 0.1);
        Assert.Equal(["first", "late refused", "first over", "second", "second over", "end", "end over",
            "next", "next over"], events);
    }

    [Fact]
    public void An_endless_action_does_not_keep_the_turn_from_ending()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.QueueAction(CreateAction("endless", seconds: 1000));
        queue.QueueAction(CreateAction("waiting", seconds: 0));
        queue.EndTurnQueueAction(CreateAction("end", seconds: 0));
        game.Play(seconds: GameplayActionQueue.ActionTimeoutSeconds - 0.5);
        Assert.Equal(["endless"], events);
        game.Play(seconds: 1);
        Assert.Equal(["endless", "waiting refused", "end", "end over"], events);
    }

    [Fact]
    public void The_referees_actions_run_even_while_the_turn_ends()
    {
        using var game = new MatchFixture();
        var queue = CreateQueue();
        queue.EndTurnQueueAction(CreateAction("end", seconds: 0.1f));
        game.Play(seconds: 0.05);
        queue.QueueRefereeAction(CreateAction("next turn", seconds: 0).queueFunction);
        game.Play(seconds: 0.2);
        Assert.Equal(["end", "next turn", "next turn over", "end over"], events);
    }

    static GameplayActionQueue CreateQueue()
    {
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
