using Quorvell.Events;

namespace Korvu.Framework.Tests.Events;

public sealed class EventManagerTests : IDisposable
{
    readonly List<string> heard = [];
    readonly Dictionary<string, Listener> listeners = [];

    public void Dispose() => EventManager.Init();

    [Theory]
    // The changes that A makes when it is called; who is called in this fire; who is called in the next one.
    [InlineData("", "A B C", "A B C")]
    [InlineData("-A", "A B C", "B C")]
    [InlineData("-C", "A B", "A B")]
    [InlineData("-B -C", "A", "A")]
    [InlineData("-A +D", "A B C D", "B C D")]
    [InlineData("+D +D", "A B C D", "A B C D")]
    [InlineData("-A -B -C +D", "A D", "D")]
    public void A_listener_may_change_who_listens(string changes, string first, string second)
    {
        Listen("A", () => Change(changes));
        Listen("B");
        Listen("C");

        Assert.Equal(first, Fire());
        Assert.Equal(second, Fire());
    }

    [Fact]
    public void A_removal_inside_a_nested_fire_neither_repeats_nor_skips_in_the_outer_one()
    {
        var nested = false;
        Listen("A");
        Listen("B", () =>
        {
            if (nested)
            {
                Change("-A");
                return;
            }
            nested = true;
            EventManager.Fire(this, new Ping(1));
        });
        Listen("C");
        Assert.Equal("A B A B C C", Fire());
    }

    [Fact]
    public void A_listeners_error_reaches_the_caller_and_does_not_affect_the_next_event()
    {
        var fails = true;
        Listen("A");
        Listen("B", () =>
        {
            if (fails)
                throw new InvalidDataException();
        });
        Listen("C");
        Assert.Throws<InvalidDataException>(() => Fire());
        Assert.Equal(["A", "B"], heard);
        fails = false;
        heard.Clear();
        Assert.Equal("A B C", Fire());
    }

    [Fact]
    public void Listeners_without_arguments_count_each_time_and_go_only_with_the_whole_channel()
    {
        var count = 0;
        void Count() => count++;
        EventManager.Listen<Ping>(Count);
        EventManager.Listen<Ping>(Count);
        Fire();
        Assert.Equal(2, count);
        EventManager.RemoveAllListeners<Ping>();
        Fire();
        Assert.Equal(2, count);
    }

    [Fact]
    public void Text_events_reach_only_their_listeners_who_cannot_change_during_the_event()
    {
        Action<object?> listener = _ => heard.Add("text");
        EventManager.Listen("tap", listener);
        EventManager.Listen("tap", listener);
        EventManager.Fire("tap", null);
        EventManager.Fire("other", null);
        Assert.Equal(["text"], heard);
        EventManager.RemoveListener("tap", listener);
        EventManager.Fire("tap", null);
        Assert.Single(heard);

        EventManager.Listen("tap", _ => EventManager.RemoveAllListeners("tap"));
        Assert.Throws<InvalidOperationException>(() => EventManager.Fire("tap", null));
    }

    [Fact]
    public void Silencing_the_bus_stops_typed_and_text_events()
    {
        Listen("A");
        EventManager.Listen("tap", _ => heard.Add("text"));
        EventManager.RemoveAllListeners();
        EventManager.Fire("tap", null);
        Assert.Equal("", Fire());
    }

    [Fact]
    public void An_error_names_what_is_missing()
    {
        Assert.Throws<ArgumentNullException>("_sender", () => EventManager.Fire((object)null!, new Ping(0)));
        Assert.Throws<ArgumentNullException>("_callback", () => EventManager.Listen((Action<object, Ping>)null!));
        Assert.Throws<ArgumentNullException>("_eventId", () => EventManager.Listen(" ", null!));
        Assert.Throws<ArgumentNullException>("_callback", () => EventManager.RemoveListener("tap", null!));
        EventManager.RemoveListener<Ping>(null);
    }

    [Fact]
    public void Firing_allocates_nothing()
    {
        var sum = 0;
        for (var i = 0; i < 10; i++)
        {
            var weight = i;
            EventManager.Listen<Ping>((_, ping) => sum += ping.Value * weight);
        }
        EventManager.Fire(this, new Ping(1));
        var before = GC.GetAllocatedBytesForCurrentThread();
        EventManager.Fire(this, new Ping(1));
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(90, sum);
    }

    string Fire()
    {
        heard.Clear();
        EventManager.Fire(this, new Ping(1));
        return string.Join(' ', heard);
    }

    void Listen(string name, Action? then = null)
    {
        if (!listeners.TryGetValue(name, out var listener))
            listeners[name] = listener = new Listener(name, heard, then);
        EventManager.Listen<Ping>(listener.Hear);
    }

    // Every call creates new delegates for the same object and method, and they must count as equal.
    void Change(string changes)
    {
        foreach (var change in changes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (change[0] == '+')
                Listen(change[1..]);
            else
                EventManager.RemoveListener<Ping>(listeners[change[1..]].Hear);
        }
    }

    readonly record struct Ping(int Value);

    sealed class Listener(string name, List<string> heard, Action? then)
    {
        public void Hear(object sender, Ping ping)
        {
            heard.Add(name);
            then?.Invoke();
        }
    }
}
