namespace Korvu.Game.Tests.Battle;

public class ActionQueueTests
{
    readonly List<string> diary = [];

    [Fact]
    public void Steps_run_one_after_the_other_and_none_after_the_end_of_the_turn()
    {
        using var game = new MatchTable();
        var queue = Open();
        queue.QueueAction(Step("first", 1));
        queue.QueueAction(Step("second", 1));
        game.Play(0.1);
        queue.EndTurnQueueAction(Step("end", 0));
        queue.EndTurnQueueAction(Step("end again", 0));
        queue.QueueAction(Step("late", 0));
        game.Play(3);
        queue.QueueAction(Step("next", 0));
        game.Play(0.1);
        Assert.Equal(["first", "late refused", "first over", "second", "second over", "end", "end over",
            "next", "next over"], diary);
    }

    [Fact]
    public void A_step_that_never_ends_is_abandoned_and_the_turn_still_ends()
    {
        using var game = new MatchTable();
        var queue = Open();
        queue.QueueAction(Step("endless", 1000));
        queue.QueueAction(Step("behind", 0));
        queue.EndTurnQueueAction(Step("end", 0));
        game.Play(GameplayActionQueue.ActionTimeout - 0.5);
        Assert.Equal(["endless"], diary);
        game.Play(1);
        Assert.Equal(["endless", "behind refused", "end", "end over"], diary);
    }

    [Fact]
    public void The_referees_messages_are_applied_even_while_the_turn_ends()
    {
        using var game = new MatchTable();
        var queue = Open();
        queue.EndTurnQueueAction(Step("end", 0.1f));
        game.Play(0.05);
        queue.QueueRefereeAction(Step("next turn", 0).queueFunction);
        game.Play(0.2);
        Assert.Equal(["end", "next turn", "next turn over", "end over"], diary);
    }

    static GameplayActionQueue Open()
    {
        // Steps of the previous match may still arrive.
        GameplayService.steps = new MatchSteps(new GameState(new VisibleMatchEnvironment()));
        var queue = new SceneObject("Queue").Add<GameplayActionQueue>();
        queue.StartActionQueue();
        return queue;
    }

    ActionQueueItem Step(string name, float seconds)
    {
        return new ActionQueueItem(Run(), () => diary.Add(name + " refused"));

        IEnumerator Run()
        {
            diary.Add(name);
            if (seconds > 0)
                yield return Wait.Seconds(seconds);
            diary.Add(name + " over");
        }
    }
}
