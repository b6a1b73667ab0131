using Korvu.Engine.Scenes;
using Korvu.Engine.Tasks;
using Quorvell.Events;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.States;

public sealed class StateMachineTests : IDisposable
{
    readonly World world = new();
    readonly List<string> heard = [];

    public void Dispose()
    {
        world.Dispose();
        EventManager.Init();
    }

    [Fact]
    public void Nested_machines_enter_update_and_leave_from_the_outside_in()
    {
        var hub = new StateMachine("Hub", (parent, payload) => heard.Add($"enter Hub of {parent.Name} {payload}"),
            _ => heard.Add("update Hub"), _ => heard.Add("exit Hub"))
            .AddState(Probe("Menu")).AddState(Probe("Shop")).SetStartState("Menu").AddTransition("Menu", "Shop");
        var root = new StateMachine("Root").AddState(hub).AddState(Probe("Match")).SetStartState("Hub")
            .AddTransition("Hub", "Match").AddTransition("Match", "Hub");

        root.StartStateMachine("first");
        root.UpdateStateMachine();
        hub.ChangeState("Shop");
        Assert.Equal("Hub.Shop", root.CurrentStatePath);
        root.ChangeState("Match");
        root.ChangeState("Hub");

        Assert.Equal(
            [
                "enter Hub of Root first", "enter Menu first", "update Hub", "update Menu", "exit Menu", "enter Shop ",
                // A stopped machine remembers its last state, and exits it again when it is restarted.
                "exit Hub", "exit Shop", "enter Match ", "exit Match", "enter Hub of Root ", "exit Shop", "enter Menu ",
            ],
            heard);
    }

    [Fact]
    public void A_step_takes_the_first_transition_whose_condition_holds_and_no_update_with_it()
    {
        var everywhere = false;
        var machine = Machine("A", "B", "C")
            .AddTransition("A", "C", () => false)
            .AddTransition("A", "B", () => true, () => heard.Add("to B"))
            .AddTransition("A", "C", () => true)
            .AddGlobalTransition("A", () => everywhere);
        machine.StartStateMachine();
        heard.Clear();
        machine.UpdateStateMachine();
        // Both transitions to C count as one, which was added before the one to B.
        Assert.Equal(["exit A", "enter C "], heard);

        everywhere = true;
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        Assert.Equal("C", machine.PreviousState!.Name);
    }

    [Fact]
    public void A_step_that_changes_nothing_allocates_nothing()
    {
        var nested = new StateMachine("M").AddState(new State("A")).AddState(new State("B")).SetStartState("A")
            .AddTransition("A", "B", () => false).AddGlobalTransition("B", () => false);
        var root = new StateMachine("Root").AddState(nested).SetStartState(nested);
        root.StartStateMachine();
        root.UpdateStateMachine();
        var before = GC.GetAllocatedBytesForCurrentThread();
        root.UpdateStateMachine();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void An_explicit_change_needs_a_declared_transition()
    {
        var machine = Machine("A", "B").AddTransition("A", "B", () => false, () => heard.Add("on the way"));
        machine.ChangeState("A");
        heard.Clear();
        machine.ChangeState("B", 7);
        Assert.Equal(["on the way", "exit A", "enter B 7"], heard);
        Assert.Equal("No transition defined for state 'B' to 'A'", Error(() => machine.ChangeState("A")));
        Assert.Equal("No state found with name 'C'", Error(() => machine.ChangeState("C")));

        machine.AddGlobalTransition("B");
        heard.Clear();
        machine.ChangeState("B");
        Assert.Equal(["exit B", "enter B "], heard);
    }

    [Fact]
    public void Mistakes_in_a_declaration_are_named()
    {
        Assert.Equal("No start state set on state machine", Error(() => new StateMachine("M").StartStateMachine()));
        Assert.Equal("State machine already contains a state with name: A", Error(() => Machine("A", "A")));
        Assert.Equal("State machine does not contain state: X", Error(() => Machine("A").AddTransition("X", "Y")));
        Assert.Equal("State machine does not contain state: X", Error(() => Machine("A").SetStartState("X")));
        Assert.Equal(
            "A global transition has already been defined for state: A",
            Error(() => Machine("A").AddGlobalTransition("A").AddGlobalTransition("A")));
        Assert.Equal(
            "State A has been added to multiple state machines (M and N), this is not allowed",
            Error(() => new StateMachine("N").AddState(Machine("A").States.First())));
    }

    [Fact]
    public async Task A_change_waits_for_its_transitions_and_only_the_waiting_form_may()
    {
        var ready = MainThread.NewCompletion();
        var machine = Machine("A", "B").AddTransition("A", "B", null, () => ready.Task)
            .AddTransition("A", "B", null, () => heard.Add("second"));
        machine.StartStateMachine();
        Assert.Contains("has an async transition", Error(() => machine.ChangeState("B")));

        var change = machine.ChangeStateAsync("B");
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        ready.SetResult();
        world.Step(0.1f);
        await change;
        Assert.True(machine.IsInState("B"));
        Assert.Contains("second", heard);
    }

    [Fact]
    public async Task A_change_that_comes_too_late_changes_nothing()
    {
        var ready = MainThread.NewCompletion();
        var machine = Machine("A", "B", "C").AddTransition("A", "B", null, () => ready.Task).AddTransition("A", "C");
        machine.StartStateMachine();
        var change = machine.ChangeStateAsync("B");
        machine.ChangeState("C");
        ready.SetResult();
        world.Step(0.1f);
        await change;
        Assert.True(machine.IsInState("C"));
    }

    [Fact]
    public void A_conditional_transition_runs_its_task_once_at_a_time()
    {
        var ready = MainThread.NewCompletion();
        var runs = 0;
        var machine = Machine("A", "B").AddImmediateTransition("A", "B", () =>
        {
            runs++;
            return ready.Task;
        });
        machine.StartStateMachine();
        machine.UpdateStateMachine();
        machine.UpdateStateMachine();
        Assert.Equal(1, runs);
        ready.SetResult();
        world.Step(0.1f);
        Assert.True(machine.IsInState("B"));
    }

    [Fact]
    public void An_event_changes_the_state_only_while_it_is_awaited()
    {
        var machine = Machine("A", "B").AddTransitionOnEvent<Ping>("A", "B").AddTransition("B", "A");
        EventManager.Fire(this, new Ping(1));
        machine.StartStateMachine();
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        Assert.Throws<InvalidOperationException>(() => machine.ChangeState("B"));
        heard.Clear();
        EventManager.Fire(this, new Ping(2));
        EventManager.Fire(this, new Ping(3));
        Assert.Equal(["exit A", "enter B Ping { Value = 2 }"], heard);
        machine.ChangeState("A");
        EventManager.Fire(this, new Ping(4));
        Assert.True(machine.IsInState("B"));
    }

    [Fact]
    public void A_global_event_reaches_a_nested_machine_while_it_is_active()
    {
        var nested = Machine("A", "B", "C").AddTransition("A", "B").AddGlobalTransitionOnEvent("home", "A");
        var root = new StateMachine("Root").AddState(nested).AddState(new State("Else")).SetStartState("M")
            .AddTransition("M", "Else");
        root.StartStateMachine();
        nested.ChangeState("B");
        EventManager.Fire("home", this);
        Assert.True(nested.IsInState("A"));
        nested.ChangeState("B");
        root.ChangeState("Else");
        EventManager.Fire("home", this);
        Assert.True(nested.IsInState("B"));
    }

    [Fact]
    public void An_async_state_stays_for_its_minimum_and_ignores_the_work_of_an_earlier_visit()
    {
        List<TaskCompletionSource> visits = [];
        var loading = new AsyncState("Loading", () =>
        {
            visits.Add(MainThread.NewCompletion());
            return visits[^1].Task;
        });
        loading.SetMinimumTime(2);
        var machine = Machine("Next").AddAsyncState(loading, "Next").AddTransition("Next", "Loading")
            .SetStartState(loading);
        machine.StartStateMachine();
        machine.ChangeState("Next");
        machine.ChangeState("Loading");

        visits[0].SetResult();
        Step(3);
        Assert.True(machine.IsInState("Loading"));

        machine.ChangeState("Next");
        machine.ChangeState("Loading");
        visits[2].SetResult();
        Step(1);
        Assert.True(machine.IsInState("Loading"));
        Step(1.1f);
        Assert.True(machine.IsInState("Next"));

        void Step(float seconds)
        {
            world.Step(seconds);
            machine.UpdateStateMachine();
        }
    }

    [Fact]
    public async Task Waiting_for_a_state_ends_in_the_frame_that_finds_it()
    {
        var machine = Machine("A", "B").AddTransition("A", "B");
        machine.StartStateMachine();
        await machine.WaitEnterStateAsync("A");
        var entered = machine.WaitEnterStateAsync("B");
        world.Step(0.1f);
        Assert.False(entered.IsCompleted);
        machine.ChangeState("B");
        world.Step(0.1f);
        Assert.True(entered.IsCompleted);
    }

    [Fact]
    public void A_constructor_resolves_names_at_the_end()
    {
        var constructor = new StateMachineConstructor()
            .AddTransition("Loading", "Hub").AddTransition("Hub", "Loading")
            .SetStartState("Hub").SetStartState("Loading")
            .AddTransitionOnEvent<Ping>("Loading", "Hub")
            .AddTransitionOnEvent<Pong>("Hub", "Loading", () => throw new InvalidOperationException())
            .AddState(new State("Hub")).AddState(new State("Loading"));
        constructor.ClearTransitions("Loading", "Hub");
        var machine = constructor.Construct("Root");
        machine.StartStateMachine();
        Assert.Throws<InvalidOperationException>(() => machine.ChangeState("Hub"));
        EventManager.Fire(this, new Ping(1));
        EventManager.Fire(this, new Pong());
        Assert.True(machine.IsInState("Hub"));
        machine.ChangeState("Loading");

        constructor.Clear();
        Assert.Equal("State machine does not contain state: A",
            Error(() => constructor.AddTransition("A", "B").Construct("Other")));
    }

    static string Error(Action action) => Assert.Throws<InvalidOperationException>(action).Message;

    StateMachine Machine(params string[] names)
    {
        var machine = new StateMachine("M");
        foreach (var name in names)
            machine.AddState(Probe(name));
        return machine.SetStartState(names[0]);
    }

    State Probe(string name) => new(
        name, (_, payload) => heard.Add($"enter {name} {payload}"), _ => heard.Add($"update {name}"),
        _ => heard.Add($"exit {name}"));

    readonly record struct Ping(int Value);

    readonly record struct Pong;
}
