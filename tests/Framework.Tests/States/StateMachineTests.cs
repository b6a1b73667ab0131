/*
 * Checks state machines in four areas: nesting, transitions by condition, name or event,
 * asynchronous changes, and the StateMachineConstructor that builds machines from names. Most
 * tests create a machine with CreateMachine, whose states write each enter, update and exit to
 * log, then start it, trigger a change and compare the log or the current state. Where a task is
 * involved, the test completes it by hand and runs a frame of the world before it expects the
 * result. Dispose initialises the static EventManager again, so that the next test does not depend
 * on this one's events.
 */
using Korvu.Engine.Scenes;
using Korvu.Engine.Tasks;
using Quorvell.Events;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.States;

public sealed class StateMachineTests : IDisposable
{
    readonly World world = new();
    readonly List<string> log = [];

    public void Dispose()
    {
        world.Dispose();
        EventManager.Init();
    }

    [Fact]
    public void Outer_machines_are_entered_updated_and_exited_before_the_states_inside_them()
    {
        // The first argument of an enter callback is the machine that contains the state, and the
        // payload is passed on from the outer machine to the start state inside. A null payload is
        // formatted as nothing, which leaves the blank at the end of texts such as "enter Shop ".
        var hub = new StateMachine("Hub", (parent, payload) => log.Add($"enter Hub of {parent.Name} {payload}"),
            _ => log.Add("update Hub"), _ => log.Add("exit Hub"))
            .AddState(CreateState("Menu")).AddState(CreateState("Shop")).SetStartState("Menu")
            .AddTransition("Menu", "Shop");
        var root = new StateMachine("Root").AddState(hub).AddState(CreateState("Match")).SetStartState("Hub")
            .AddTransition("Hub", "Match").AddTransition("Match", "Hub");

        root.StartStateMachine("first");
        root.UpdateStateMachine();
        // This changes the inner state alone, so neither an exit nor an enter of Hub is logged.
        hub.ChangeState("Shop");
        Assert.Equal("Hub.Shop", root.CurrentStatePath);
        // Leaving Hub exits the machine first and then Shop, its current state.
        root.ChangeState("Match");
        root.ChangeState("Hub");

        Assert.Equal(
            [
                "enter Hub of Root first", "enter Menu first", "update Hub", "update Menu", "exit Menu", "enter Shop ",
                "exit Hub", "exit Shop", "enter Match ", "exit Match", "enter Hub of Root ",
                // The machine Hub has remembered its last state, and exits that state again when it is restarted.
                "exit Shop", "enter Menu ",
            ],
            log);
    }

    [Fact]
    public void An_update_takes_a_transition_with_a_true_condition_instead_of_updating_the_state()
    {
        var globalCondition = false;
        // The condition to B is false and so is the global one, which leaves the transition to C.
        // The log then has no "update A", because the change takes the place of the update.
        var machine = CreateMachine("A", "B", "C").AddTransition("A", "B", () => false)
            .AddTransition("A", "C", () => true).AddGlobalTransition("A", () => globalCondition);
        machine.StartStateMachine();
        log.Clear();
        machine.UpdateStateMachine();
        Assert.Equal(["exit A", "enter C "], log);

        // No transition starts at C, so the way back to A can come from the global transition
        // alone.
        globalCondition = true;
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        Assert.Equal("C", machine.PreviousState!.Name);
    }

    [Fact]
    public void A_second_transition_to_a_state_is_checked_right_after_the_first_one()
    {
        // Transitions are grouped by target in the order in which the targets first appear.
        // Declared as C, B, C, they are checked as C, C, B, so the true condition of the last one
        // wins over B, and "to B" is not logged.
        var machine = CreateMachine("A", "B", "C").AddTransition("A", "C", () => false)
            .AddTransition("A", "B", () => true, () => log.Add("to B")).AddTransition("A", "C", () => true);
        machine.StartStateMachine();
        log.Clear();
        machine.UpdateStateMachine();
        Assert.Equal(["exit A", "enter C "], log);
    }

    [Fact]
    public void An_update_without_a_transition_allocates_no_memory()
    {
        // These states have no callbacks, since those of CreateState build texts and would
        // allocate memory themselves.
        var nested = new StateMachine("M").AddState(new State("A")).AddState(new State("B")).SetStartState("A")
            .AddTransition("A", "B", () => false).AddGlobalTransition("B", () => false);
        var root = new StateMachine("Root").AddState(nested).SetStartState(nested);
        root.StartStateMachine();
        // An update before the measurement keeps one-time allocations out of it.
        root.UpdateStateMachine();
        // This counter covers the current thread alone, so tests on other threads do not change
        // the result.
        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        root.UpdateStateMachine();
        Assert.Equal(allocatedBytesBefore, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Changing_the_state_by_name_needs_a_declared_transition_but_ignores_its_condition()
    {
        var machine = CreateMachine("A", "B").AddTransition("A", "B", () => false, () => log.Add("on the way"));
        // The machine has not been started, so this change needs no transition.
        machine.ChangeState("A");
        log.Clear();
        machine.ChangeState("B", 7);
        // The callback of the transition runs before the old state is exited, and the payload 7
        // reaches the new state.
        Assert.Equal(["on the way", "exit A", "enter B 7"], log);
        // Both failed changes leave the machine in B, from where the test goes on.
        Assert.Equal("No transition defined for state 'B' to 'A'", GetErrorMessage(() => machine.ChangeState("A")));
        Assert.Equal("No state found with name 'C'", GetErrorMessage(() => machine.ChangeState("C")));

        // A global transition allows a change from any state, even from B to itself, which exits
        // and enters B again.
        machine.AddGlobalTransition("B");
        log.Clear();
        machine.ChangeState("B");
        Assert.Equal(["exit B", "enter B "], log);
    }

    [Fact]
    public void Invalid_states_and_transitions_cause_exceptions()
    {
        Assert.Equal("No start state set on state machine",
            GetErrorMessage(() => new StateMachine("M").StartStateMachine()));
        // The two states are different objects, so it is the equal name that is rejected.
        Assert.Equal("State machine already contains a state with name: A",
            GetErrorMessage(() => CreateMachine("A", "A")));
        // Neither X nor Y exists, and the error names the source state. A StateMachine checks
        // names at once, while a StateMachineConstructor waits until Construct.
        Assert.Equal("State machine does not contain state: X",
            GetErrorMessage(() => CreateMachine("A").AddTransition("X", "Y")));
        Assert.Equal("State machine does not contain state: X",
            GetErrorMessage(() => CreateMachine("A").SetStartState("X")));
        Assert.Equal(
            "A global transition has already been defined for state: A",
            GetErrorMessage(() => CreateMachine("A").AddGlobalTransition("A").AddGlobalTransition("A")));
        // CreateMachine gives each machine the name "M".
        Assert.Equal(
            "State A has been added to multiple state machines (M and N), this is not allowed",
            GetErrorMessage(() => new StateMachine("N").AddState(CreateMachine("A").States.First())));
    }

    [Fact]
    public async Task Only_an_asynchronous_change_can_use_asynchronous_transitions()
    {
        // The test completes this task itself, which keeps the transition pending for as long as
        // it needs.
        var pendingTransition = MainThread.CreateCompletionSource();
        var machine = CreateMachine("A", "B").AddTransition("A", "B", _condition: null, () => pendingTransition.Task)
            .AddTransition("A", "B", _condition: null, () => log.Add("second"));
        machine.StartStateMachine();
        // One asynchronous transition from A to B is enough for the refusal, although the second
        // one is synchronous.
        Assert.Contains("has an async transition", GetErrorMessage(() => machine.ChangeState("B")));

        var stateChange = machine.ChangeStateAsync("B");
        // The machine stays in A, as the task is still pending and an update does not take a
        // transition that has no condition.
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        pendingTransition.SetResult();
        // The change continues after the task in a frame of the world, not inside SetResult.
        world.RunFrame(0.1f);
        await stateChange;
        Assert.True(machine.IsInState("B"));
        // A change runs the callbacks of all transitions from the old to the new state.
        Assert.Contains("second", log);
    }

    [Fact]
    public async Task An_asynchronous_change_is_cancelled_if_the_state_changes_in_the_meantime()
    {
        var pendingTransition = MainThread.CreateCompletionSource();
        var machine = CreateMachine("A", "B", "C")
            .AddTransition("A", "B", _condition: null, () => pendingTransition.Task)
            .AddTransition("A", "C");
        machine.StartStateMachine();
        var stateChange = machine.ChangeStateAsync("B");
        // This change overtakes the pending one. When the task to B completes, the machine is no
        // longer in A, so the change to B is dropped.
        machine.ChangeState("C");
        pendingTransition.SetResult();
        world.RunFrame(0.1f);
        // The cancelled change ends without an exception, otherwise this await would fail the
        // test.
        await stateChange;
        Assert.True(machine.IsInState("C"));
    }

    [Fact]
    public void An_update_does_not_start_a_transition_again_while_its_task_is_running()
    {
        var pendingTransition = MainThread.CreateCompletionSource();
        var startCount = 0;
        // An immediate transition has no condition and is started by the next update. The first
        // update calls the callback, and the second finds its task still running, so startCount
        // stays 1.
        var machine = CreateMachine("A", "B").AddImmediateTransition("A", "B", () =>
        {
            startCount++;
            return pendingTransition.Task;
        });
        machine.StartStateMachine();
        machine.UpdateStateMachine();
        machine.UpdateStateMachine();
        Assert.Equal(1, startCount);
        pendingTransition.SetResult();
        world.RunFrame(0.1f);
        Assert.True(machine.IsInState("B"));
    }

    [Fact]
    public void An_event_changes_the_state_only_if_a_transition_from_the_current_state_uses_it()
    {
        var machine = CreateMachine("A", "B").AddTransitionOnEvent<Ping>("A", "B").AddTransition("B", "A");
        // An event before the start is not kept for later: after the start and an update, the
        // machine is still in A.
        EventManager.Fire(this, new Ping(1));
        machine.StartStateMachine();
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("A"));
        log.Clear();
        EventManager.Fire(this, new Ping(2));
        // The machine is in B by now, and no transition from B uses Ping, so this event adds
        // nothing to the log. The event itself is the payload, hence the text with the value 2.
        EventManager.Fire(this, new Ping(3));
        Assert.Equal(["exit A", "enter B Ping { Value = 2 }"], log);
        machine.ChangeState("A");
        // The transition works again on a second visit to A, so using it once does not end its
        // subscription.
        EventManager.Fire(this, new Ping(4));
        Assert.True(machine.IsInState("B"));
    }

    [Fact]
    public void Changing_the_state_by_name_cannot_use_a_transition_on_an_event()
    {
        var machine = CreateMachine("A", "B").AddTransitionOnEvent<Ping>("A", "B");
        machine.StartStateMachine();
        // A transition on an event does not count as a declared way from A to B for a change by
        // name.
        Assert.Throws<InvalidOperationException>(() => machine.ChangeState("B"));
    }

    [Fact]
    public void A_global_transition_reacts_to_its_event_only_while_its_machine_is_active()
    {
        // The nested machine is called "M", which is the name that root uses for it below.
        var nested = CreateMachine("A", "B", "C").AddTransition("A", "B").AddGlobalTransitionOnEvent("home", "A");
        var root = new StateMachine("Root").AddState(nested).AddState(new State("Else")).SetStartState("M")
            .AddTransition("M", "Else");
        root.StartStateMachine();
        nested.ChangeState("B");
        EventManager.Fire("home", this);
        Assert.True(nested.IsInState("A"));
        nested.ChangeState("B");
        // Root leaves the nested machine, which still remembers B as its state but does not react
        // to "home" any more.
        root.ChangeState("Else");
        EventManager.Fire("home", this);
        Assert.True(nested.IsInState("B"));
    }

    [Fact]
    public void An_async_state_ends_when_its_latest_task_and_its_minimum_time_are_over()
    {
        // Holds one task source for each visit to Loading, so that the test can complete the task
        // of an earlier or a later visit.
        List<TaskCompletionSource> taskSourceByVisit = [];
        var loading = new AsyncState("Loading", () =>
        {
            taskSourceByVisit.Add(MainThread.CreateCompletionSource());
            return taskSourceByVisit[^1].Task;
        });
        loading.SetMinimumTime(2);
        var machine = CreateMachine("Next").AddAsyncState(loading, "Next").AddTransition("Next", "Loading")
            .SetStartState(loading);
        machine.StartStateMachine();
        machine.ChangeState("Next");
        // Starts the second visit, while the task of the first one is still pending.
        machine.ChangeState("Loading");

        // Completes the task of the first visit. Even after 3 seconds, more than the minimum of 2,
        // Loading goes on, because the task of the current visit is still pending.
        taskSourceByVisit[0].SetResult();
        Advance(3);
        Assert.True(machine.IsInState("Loading"));

        machine.ChangeState("Next");
        machine.ChangeState("Loading");
        // The task of the third visit is over at once, so the minimum time decides: 1 second is
        // too short, and 1 + 1.1 = 2.1 seconds are enough.
        taskSourceByVisit[2].SetResult();
        Advance(1);
        Assert.True(machine.IsInState("Loading"));
        Advance(1.1f);
        Assert.True(machine.IsInState("Next"));

        // The frame moves the time on first, so that the update after it sees the new time and can
        // leave Loading.
        void Advance(float seconds)
        {
            world.RunFrame(seconds);
            machine.UpdateStateMachine();
        }
    }

    [Fact]
    public async Task WaitEnterStateAsync_completes_when_the_machine_is_in_the_state()
    {
        var machine = CreateMachine("A", "B").AddTransition("A", "B");
        machine.StartStateMachine();
        // The machine is already in A, so this completes without a frame. Otherwise the await
        // would never return, as nothing here would run one.
        await machine.WaitEnterStateAsync("A");
        var waitForB = machine.WaitEnterStateAsync("B");
        world.RunFrame(0.1f);
        Assert.False(waitForB.IsCompleted);
        machine.ChangeState("B");
        // The waiting task notices the change in a frame, so one has to run before the check.
        world.RunFrame(0.1f);
        Assert.True(waitForB.IsCompleted);
    }

    [Fact]
    public void Transitions_can_use_states_that_are_added_later()
    {
        // The constructor collects names and resolves them in Construct, so the start state and
        // the transitions may come before the states.
        var machine = new StateMachineConstructor()
            .SetStartState("A").AddTransition("A", "B").AddTransitionOnEvent<Ping>("B", "A")
            .AddState(new State("A")).AddState(new State("B")).Construct("M");
        machine.StartStateMachine();
        machine.ChangeState("B");
        Assert.True(machine.IsInState("B"));
        EventManager.Fire(this, new Ping(1));
        Assert.True(machine.IsInState("A"));
    }

    [Fact]
    public void A_later_start_state_replaces_an_earlier_one()
    {
        var machine = new StateMachineConstructor().AddState(new State("A")).AddState(new State("B"))
            .SetStartState("A").SetStartState("B").Construct("M");
        Assert.Equal("B", machine.StartState!.Name);
    }

    [Fact]
    public void Clearing_the_transitions_from_A_to_B_keeps_those_on_events_and_those_from_B_to_A()
    {
        var constructor = new StateMachineConstructor().AddState(new State("A")).AddState(new State("B"))
            .SetStartState("A").AddTransition("A", "B").AddTransition("B", "A").AddTransitionOnEvent<Ping>("A", "B");
        constructor.ClearTransitions("A", "B");
        var machine = constructor.Construct("M");
        machine.StartStateMachine();
        // The transition on Ping is still there, but a change by name cannot use it.
        Assert.Throws<InvalidOperationException>(() => machine.ChangeState("B"));
        EventManager.Fire(this, new Ping(1));
        Assert.True(machine.IsInState("B"));
        machine.ChangeState("A");
        Assert.True(machine.IsInState("A"));
    }

    [Fact]
    public void Clearing_a_state_machine_constructor_removes_its_states()
    {
        var constructor = new StateMachineConstructor().AddState(new State("A")).AddState(new State("B"));
        constructor.Clear();
        // The constructor accepts unknown names in AddTransition, so it is Construct that reports
        // the missing state.
        Assert.Equal("State machine does not contain state: A",
            GetErrorMessage(() => constructor.AddTransition("A", "B").Construct("M")));
    }

    [Fact]
    public void A_transition_whose_callback_throws_keeps_the_old_state_and_allows_later_changes()
    {
        var machine = new StateMachineConstructor().AddState(new State("A")).AddState(new State("B"))
            .SetStartState("A").AddTransition("A", "B")
            .AddTransitionOnEvent<Ping>("A", "B", () => throw new InvalidOperationException()).Construct("M");
        machine.StartStateMachine();
        // The exception of the callback does not reach the caller of Fire. The change is given up
        // before A is exited.
        EventManager.Fire(this, new Ping(1));
        Assert.True(machine.IsInState("A"));
        // Uses the transition without a callback, and shows that the failed change does not block
        // the machine.
        machine.ChangeState("B");
        Assert.True(machine.IsInState("B"));
    }

    /// <summary>
    /// Assert.Throws accepts exactly this exception type, so a derived one fails the test too.
    /// </summary>
    static string GetErrorMessage(Action action) => Assert.Throws<InvalidOperationException>(action).Message;

    /// <summary>
    /// Needs at least one name, because the first state becomes the start state. A test can replace
    /// that with SetStartState.
    /// </summary>
    StateMachine CreateMachine(params string[] names)
    {
        var machine = new StateMachine("M");
        foreach (var name in names)
            machine.AddState(CreateState(name));
        return machine.SetStartState(names[0]);
    }

    State CreateState(string name) => new(
        name, (_, payload) => log.Add($"enter {name} {payload}"), _ => log.Add($"update {name}"),
        _ => log.Add($"exit {name}"));

    /// <summary>
    /// As a record it is formatted with its value, such as "Ping { Value = 2 }", which lets a test
    /// see in the log which event caused a change.
    /// </summary>
    readonly record struct Ping(int Value);
}
