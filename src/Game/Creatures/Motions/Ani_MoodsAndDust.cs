using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Adds facial expressions to an animation, and dust where the feet hit the ground.</summary>
public sealed class Ani_MoodsAndDust : StateBehaviour
{
    KorvuFace? face;
    Dust? dust;
    float previousTime;

    /// <summary>The moods and when they begin, in seconds. Each lasts until the next one.</summary>
    public (float Start, Mood Mood)[] Moods { get; set; } = [];

    /// <summary>When the feet hit the ground, in seconds.</summary>
    public float[] LandingTimes { get; set; } = [];

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        (face, dust, previousTime) = (face ?? animator.Get<KorvuFace>(), dust ?? animator.Get<Dust>(), 0);
        UpdateMoodAndDust(0);
    }

    public override void OnUpdate(Animator animator, AnimatorState state, int layer)
    {
        var normalizedTime = animator.NormalizedTime(layer);
        if (state.Clip!.Loops)
            normalizedTime -= MathF.Floor(normalizedTime);
        UpdateMoodAndDust(normalizedTime * state.Clip.Length);
    }

    public override void OnExit(Animator animator, AnimatorState state, int layer)
    {
        if (face is not null)
            face.Mood = Mood.None;
    }

    void UpdateMoodAndDust(float time)
    {
        foreach (var landingTime in LandingTimes)
            if (previousTime < landingTime && time >= landingTime)
                dust?.Emit();
        previousTime = time;
        if (face is null || Moods.Length == 0)
            return;
        var mood = Mood.None;
        foreach (var (start, startingMood) in Moods)
            if (start <= time)
                mood = startingMood;
        face.Mood = mood;
    }
}
