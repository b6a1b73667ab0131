namespace Korvu.Engine.Animation;

/// <summary>A way from one state to another, open while all its conditions hold.</summary>
public sealed class AnimatorTransition
{
    readonly AnimatorController controller;
    /// <summary>A parameter and the value that it must have; a trigger has none.</summary>
    readonly List<(int Parameter, int? Value)> conditions = [];
    float exitTime;

    internal AnimatorTransition(AnimatorController controller, AnimatorState target, float blend) =>
        (this.controller, Target, Blend) = (controller, target, blend);

    internal AnimatorState Target { get; }

    internal float Blend { get; }

    /// <summary>Asks for a trigger, which taking the way uses up.</summary>
    public AnimatorTransition OnTrigger(string name) => Add(name, null);

    public AnimatorTransition When(string name, bool value) => Add(name, value ? 1 : 0);

    public AnimatorTransition When(string name, int value) => Add(name, value);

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
        foreach (var (parameter, value) in conditions)
            if (value is null ? parameters[parameter] == 0 : parameters[parameter] != value)
                return false;
        return true;
    }

    internal void UseTriggers(Span<int> parameters)
    {
        foreach (var (parameter, value) in conditions)
            if (value is null)
                parameters[parameter] = 0;
    }

    AnimatorTransition Add(string name, int? value)
    {
        conditions.Add((controller.Parameter(name), value));
        return this;
    }
}
