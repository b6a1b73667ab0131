using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Adds facial expressions to an animation, and dust where the feet hit the ground.</summary>
public sealed class Ani_MoodsAndDust : StateBehaviour
{
    KorvuFace? face;
    Dust? dust;
    float last;

    /// <summary>Each mood lasts until the next one.</summary>
    public (float Second, Mood Mood)[] Moods { get; set; } = [];

    public float[] Steps { get; set; } = [];

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        (face, dust, last) = (face ?? animator.Get<KorvuFace>(), dust ?? animator.Get<Dust>(), 0);
        ApplyAt(0);
    }

    public override void OnUpdate(Animator animator, AnimatorState state, int layer)
    {
        var rounds = animator.NormalizedTime(layer);
        ApplyAt((state.Clip!.Loops ? rounds - MathF.Floor(rounds) : rounds) * state.Clip.Length);
    }

    public override void OnExit(Animator animator, AnimatorState state, int layer)
    {
        if (face is not null)
            face.Mood = Mood.Own;
    }

    void ApplyAt(float second)
    {
        foreach (var step in Steps)
            if (last < step && second >= step)
                dust?.Emit();
        last = second;
        if (face is null || Moods.Length == 0)
            return;
        var mood = Mood.Own;
        foreach (var (start, next) in Moods)
            if (start <= second)
                mood = next;
        face.Mood = mood;
    }
}
