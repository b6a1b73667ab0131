/*
 * Checks how EventManager delivers events, both to listeners of an event class (Ping) and to
 * listeners of a string id. Several Ping tests build named listeners with AddListener, fire
 * through FireAndGetCalledListeners and compare the names that the listeners wrote to the shared
 * list, such as "A B C". ChangeListeners runs inside a listener to alter the listeners while an
 * event is under way. EventManager is static, so Dispose resets it after each test; otherwise
 * listeners would stay for the next one.
 */
using Quorvell.Events;

namespace Korvu.Framework.Tests.Events;

public sealed class EventManagerTests : IDisposable
{
    readonly List<string> calledListeners = [];
    /// <summary>
    /// Keeps one Listener per name, so that adding or removing a name again uses a delegate equal
    /// to the earlier one: two delegates are equal if target and method match.
    /// </summary>
    readonly Dictionary<string, Listener> listeners = [];

    public void Dispose() => EventManager.Init();

    [Theory]
    // Listener A changes the listeners during the event: "-B" removes B, and "+D" adds D.
    [InlineData("", "A B C", "A B C")]
    [InlineData("-A", "A B C", "B C")]
    [InlineData("-C", "A B", "A B")]
    [InlineData("-B -C", "A", "A")]
    [InlineData("-A +D", "A B C D", "B C D")]
    [InlineData("+D +D", "A B C D", "A B C D")]
    [InlineData("-A -B -C +D", "A D", "D")]
    public void Listeners_can_be_added_and_removed_during_an_event(
        string changesByA, string calledByFirstEvent, string calledBySecondEvent)
    {
        // A's callback also runs in the second event, unless A has removed itself. With "-A +D",
        // the first event calls A B C D, because D is added before the event has ended, and the
        // second calls B C D.
        AddListener("A", () => ChangeListeners(changesByA));
        AddListener("B");
        AddListener("C");

        Assert.Equal(calledByFirstEvent, FireAndGetCalledListeners());
        Assert.Equal(calledBySecondEvent, FireAndGetCalledListeners());
    }

    [Fact]
    public void Removing_a_listener_during_a_nested_event_does_not_repeat_or_skip_other_listeners()
    {
        var isNestedEvent = false;
        AddListener("A");
        AddListener("B", () =>
        {
            if (isNestedEvent)
            {
                ChangeListeners("-A");
                return;
            }
            // Set before the nested Fire, so that B removes A in the inner event instead of firing
            // without end.
            isNestedEvent = true;
            EventManager.Fire(this, new Ping(1));
        });
        AddListener("C");
        // Outer A and B, then the whole nested event A B C, then outer C. A is removed while the
        // outer event stands at B, so a position that did not move with the list would skip the
        // outer C.
        Assert.Equal("A B A B C C", FireAndGetCalledListeners());
    }

    [Fact]
    public void An_error_in_a_listener_does_not_affect_the_next_event()
    {
        var shouldThrow = true;
        AddListener("A");
        AddListener("B", () =>
        {
            if (shouldThrow)
                throw new InvalidDataException();
        });
        AddListener("C");
        Assert.Throws<InvalidDataException>(() => FireAndGetCalledListeners());
        // The helper threw before it could return its string, so the list is read directly. C is
        // missing because the error ended the event.
        Assert.Equal(["A", "B"], calledListeners);
        shouldThrow = false;
        calledListeners.Clear();
        Assert.Equal("A B C", FireAndGetCalledListeners());
    }

    [Fact]
    public void A_callback_without_parameters_can_be_added_twice()
    {
        var callCount = 0;
        void CountCall() => callCount++;
        EventManager.Listen<Ping>(CountCall);
        // Unlike a listener that takes the sender and the event, a callback without parameters is
        // called twice when it is added twice.
        EventManager.Listen<Ping>(CountCall);
        FireAndGetCalledListeners();
        Assert.Equal(2, callCount);
        EventManager.RemoveAllListeners<Ping>();
        FireAndGetCalledListeners();
        Assert.Equal(2, callCount);
    }

    [Fact]
    public void An_event_with_a_string_id_calls_only_its_own_listeners()
    {
        EventManager.Listen("tap", _ => calledListeners.Add("listener"));
        EventManager.Fire("tap", null);
        EventManager.Fire("other", null);
        Assert.Equal(["listener"], calledListeners);
    }

    [Fact]
    public void Adding_the_same_listener_again_to_an_event_with_a_string_id_has_no_effect()
    {
        Action<object?> listener = _ => calledListeners.Add("listener");
        EventManager.Listen("tap", listener);
        EventManager.Listen("tap", listener);
        EventManager.Fire("tap", null);
        Assert.Equal(["listener"], calledListeners);
        EventManager.RemoveListener("tap", listener);
        EventManager.Fire("tap", null);
        Assert.Single(calledListeners);
    }

    [Fact]
    public void Removing_listeners_during_an_event_with_a_string_id_throws()
    {
        EventManager.Listen("tap", _ => EventManager.RemoveAllListeners("tap"));
        // Listeners of a string id, unlike those of an event class, cannot be removed while their
        // event runs.
        Assert.Throws<InvalidOperationException>(() => EventManager.Fire("tap", null));
    }

    [Fact]
    public void The_listeners_of_all_events_can_be_removed_at_once()
    {
        AddListener("A");
        EventManager.Listen("tap", _ => calledListeners.Add("listener"));
        EventManager.RemoveAllListeners();
        EventManager.Fire("tap", null);
        Assert.Equal("", FireAndGetCalledListeners());
    }

    [Fact]
    public void Missing_arguments_are_reported_by_name()
    {
        // The cast to object rules out the overload with a string id.
        Assert.Throws<ArgumentNullException>("_sender", () => EventManager.Fire((object)null!, new Ping(0)));
        Assert.Throws<ArgumentNullException>("_callback", () => EventManager.Listen((Action<object, Ping>)null!));
        // A blank id counts as missing and is reported before the null callback.
        Assert.Throws<ArgumentNullException>("_eventId", () => EventManager.Listen(" ", null!));
        Assert.Throws<ArgumentNullException>("_callback", () => EventManager.RemoveListener("tap", null!));
    }

    [Fact]
    public void Removing_null_from_the_listeners_does_nothing()
    {
        AddListener("A");
        EventManager.RemoveListener<Ping>(null);
        Assert.Equal("A", FireAndGetCalledListeners());
    }

    [Fact]
    public void Firing_an_event_allocates_no_memory()
    {
        var sum = 0;
        for (var i = 0; i < 10; i++)
        {
            // A copy per pass gives each listener its own factor, 0 to 9; capturing i would give
            // them all 10.
            var factor = i;
            EventManager.Listen<Ping>((_, ping) => sum += ping.Value * factor);
        }
        // The first call may allocate memory for things that are set up once, so only the second
        // call is measured.
        EventManager.Fire(this, new Ping(1));
        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        EventManager.Fire(this, new Ping(1));
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocatedBytesBefore);
        // The factors add up to 45, and both events count: 2 * 45 = 90.
        Assert.Equal(90, sum);
    }

    string FireAndGetCalledListeners()
    {
        calledListeners.Clear();
        EventManager.Fire(this, new Ping(1));
        return string.Join(' ', calledListeners);
    }

    /// <summary>
    /// Creates the listener if the name is new. For a known name, the callback is ignored and the
    /// existing Listener is added again.
    /// </summary>
    void AddListener(string name, Action? callback = null)
    {
        if (!listeners.TryGetValue(name, out var listener))
            listeners[name] = listener = new Listener(name, calledListeners, callback);
        EventManager.Listen<Ping>(listener.OnPing);
    }

    /// <summary>
    /// Applies the changes from left to right. A name after "-" must have been added before, or the
    /// lookup throws; an empty string changes nothing.
    /// </summary>
    void ChangeListeners(string changes)
    {
        foreach (var change in changes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (change[0] == '+')
                AddListener(change[1..]);
            else
                EventManager.RemoveListener<Ping>(listeners[change[1..]].OnPing);
        }
    }

    readonly record struct Ping(int Value);

    sealed class Listener(string name, List<string> calledListeners, Action? callback)
    {
        public void OnPing(object sender, Ping ping)
        {
            // The name is noted before the callback runs, so a listener that throws or fires a
            // nested event is already in the list.
            calledListeners.Add(name);
            callback?.Invoke();
        }
    }
}
