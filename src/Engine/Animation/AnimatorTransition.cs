namespace Korvu.Engine.Animation;

/// <summary>A way from one state to another, open while all its conditions hold.</summary>
public sealed class AnimatorTransition
{
    readonly AnimatorController controller;
    readonly List<(int Parameter, Test Test, int Value)> conditions = [];
    float exitTime;

    internal AnimatorTransition(AnimatorController controller, AnimatorState target, float blend) =>
        (this.controller, Target, Blend) = (controller, target, blend);

    internal AnimatorState Target { get; }

    internal float Blend { get; }

    /// <summary>Asks for a trigger, which taking the way uses up.</summary>
    public AnimatorTransition OnTrigger(string name) => Add(name, Test.Triggered, 0);

    public AnimatorTransition When(string name, bool value) => Add(name, Test.Equal, value ? 1 : 0);

    public AnimatorTransition When(string name, int value) => Add(name, Test.Equal, value);

    public AnimatorTransition WhenNot(string name, int value) => Add(name, Test.Different, value);

    /// <summary>Waits for this part of the clip, as a rule its end; 2 is the end of a second round.</summary>
    public AnimatorTransition After(float normalizedTime = 1)
    {
        exitTime = normalizedTime;
        return this;
    }

    internal bool IsOpen(ReadOnlySpan<int> parameters, float normalizedTime)
    {
        if (normalizedTime < exitTime)
            return false;
        foreach (var (parameter, test, value) in conditions)
        {
            var holds = test switch
            {
                Test.Triggered => parameters[parameter] != 0,
                Test.Equal => parameters[parameter] == value,
                _ => parameters[parameter] != value,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    internal void UseTriggers(Span<int> parameters)
    {
        foreach (var (parameter, test, _) in conditions)
            if (test == Test.Triggered)
                parameters[parameter] = 0;
    }

    AnimatorTransition Add(string name, Test test, int value)
    {
        conditions.Add((controller.Parameter(name), test, value));
        return this;
    }

    enum Test
    {
        Triggered,
        Equal,
        Different,
    }
}
