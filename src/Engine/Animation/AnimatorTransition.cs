namespace Korvu.Engine.Animation;

/// <summary>A transition between two states. It is possible while all its conditions are met.</summary>
public sealed class AnimatorTransition
{
    readonly AnimatorController controller;
    /// <summary>The value that each parameter must have, or null for a trigger, which only has to be set.</summary>
    readonly List<(int ParameterIndex, int? Value)> conditions = [];
    float minNormalizedTime;

    internal AnimatorTransition(AnimatorController controller, AnimatorState target, float blendSeconds) =>
        (this.controller, Target, BlendSeconds) = (controller, target, blendSeconds);

    internal AnimatorState Target { get; }

    internal float BlendSeconds { get; }

    /// <summary>Requires that a trigger is set. Taking the transition resets the trigger.</summary>
    public AnimatorTransition OnTrigger(string name) => AddCondition(name, null);

    public AnimatorTransition When(string name, bool value) => AddCondition(name, value ? 1 : 0);

    public AnimatorTransition When(string name, int value) => AddCondition(name, value);

    /// <summary>
    /// Requires that the clip has been played this many times since the state began. 0.5 is the middle of the clip.
    /// </summary>
    public AnimatorTransition AfterClip(float normalizedTime = 1)
    {
        minNormalizedTime = normalizedTime;
        return this;
    }

    internal bool IsPossible(ReadOnlySpan<int> parameters, float normalizedTime)
    {
        if (normalizedTime < minNormalizedTime)
            return false;
        foreach (var (parameterIndex, value) in conditions)
            if (value is null ? parameters[parameterIndex] == 0 : parameters[parameterIndex] != value)
                return false;
        return true;
    }

    internal void ResetTriggers(Span<int> parameters)
    {
        foreach (var (parameterIndex, value) in conditions)
            if (value is null)
                parameters[parameterIndex] = 0;
    }

    AnimatorTransition AddCondition(string name, int? value)
    {
        conditions.Add((controller.GetOrAddParameterIndex(name), value));
        return this;
    }
}
