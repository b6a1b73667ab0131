/*
 * Describes when a layer may leave a state, and for which target. The fluent methods collect
 * conditions, whose parameters are registered with the controller on first use. LayerPlayer asks
 * IsPossible in each advance and calls ResetTriggers only for the transition that it takes.
 */
namespace Korvu.Engine.Animation;

public sealed class AnimatorTransition
{
    readonly AnimatorController controller;
    /// <summary>The required value is null if the parameter is a trigger.</summary>
    readonly List<(int ParameterIndex, int? RequiredValue)> conditions = [];
    float minNormalizedTime;

    internal AnimatorTransition(AnimatorController controller, AnimatorState target, float blendSeconds) =>
        (this.controller, Target, BlendSeconds) = (controller, target, blendSeconds);

    internal AnimatorState Target { get; }

    internal float BlendSeconds { get; }

    /// <summary>Taking the transition resets the trigger.</summary>
    public AnimatorTransition OnTrigger(string name) => AddCondition(name, requiredValue: null);

    public AnimatorTransition When(string name, bool value) => AddCondition(name, value ? 1 : 0);

    public AnimatorTransition When(string name, int value) => AddCondition(name, value);

    public AnimatorTransition AfterClip() => AfterClipLengths(1);

    /// <summary>
    /// Counts from the entry into the state, so 1.5 in a clip of 2 seconds means 3 seconds at
    /// normal speed. A later call replaces the earlier value.
    /// </summary>
    public AnimatorTransition AfterClipLengths(float count)
    {
        minNormalizedTime = count;
        return this;
    }

    internal bool IsPossible(ReadOnlySpan<int> parameters, float normalizedTime)
    {
        if (normalizedTime < minNormalizedTime)
            return false;
        // All conditions must hold, and a transition without any depends on time alone. A trigger
        // counts as set with any value but 0, while other parameters must match exactly.
        foreach (var (parameterIndex, requiredValue) in conditions)
            if (requiredValue is null ? parameters[parameterIndex] == 0 : parameters[parameterIndex] != requiredValue)
                return false;
        return true;
    }

    internal void ResetTriggers(Span<int> parameters)
    {
        foreach (var (parameterIndex, requiredValue) in conditions)
            if (requiredValue is null)
                parameters[parameterIndex] = 0;
    }

    AnimatorTransition AddCondition(string parameterName, int? requiredValue)
    {
        conditions.Add((controller.GetOrAddParameterIndex(parameterName), requiredValue));
        return this;
    }
}
