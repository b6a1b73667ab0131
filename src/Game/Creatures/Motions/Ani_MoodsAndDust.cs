using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Adds facial expressions to an animation, and dust where the feet hit the ground.</summary>
public sealed class Ani_MoodsAndDust : StateBehaviour
{
    KorvuFace? face;
    Dust? dust;
    float lastSecond;

    /// <summary>Each mood lasts until the next one.</summary>
    public (float Second, Mood Mood)[] Moods { get; set; } = [];

    public float[] StepSeconds { get; set; } = [];

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        (face, dust, lastSecond) = (face ?? animator.Get<KorvuFace>(), dust ?? animator.Get<Dust>(), 0);
        ApplyAt(0);
    }

    public override void OnUpdate(Animator animator, AnimatorState state, int layer)
    {
        var time = animator.NormalizedTime(layer);
        ApplyAt((state.Clip!.Loops ? time - MathF.Floor(time) : time) * state.Clip.Length);
    }

    public override void OnExit(Animator animator, AnimatorState state, int layer)
    {
        if (face is not null)
            face.Mood = Mood.None;
    }

    void ApplyAt(float second)
    {
        foreach (var step in StepSeconds)
            if (lastSecond < step && second >= step)
                dust?.Emit();
        lastSecond = second;
        if (face is null || Moods.Length == 0)
            return;
        var mood = Mood.None;
        foreach (var (start, next) in Moods)
            if (start <= second)
                mood = next;
        face.Mood = mood;
    }
}
