/*
 * Compares the clip's time in seconds with two lists on each update, to set the mood of the face
 * and emit dust. OnEnter finds the components once and restarts previousTime, and OnExit clears
 * the mood.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// Adds facial expressions to an animation, and dust when the feet hit the ground. All times are in seconds.
/// </summary>
public sealed class Ani_MoodsAndDust : StateBehaviour
{
    KorvuFace? face;
    Dust? dust;
    float previousTime;

    public (float StartTime, Mood Mood)[] Moods { get; set; } = [];

    public float[] DustTimes { get; set; } = [];

    public override void OnEnter(Animator animator, AnimatorState state, int layerIndex)
    {
        (face, dust, previousTime) = (face ?? animator.Get<KorvuFace>(), dust ?? animator.Get<Dust>(), 0);
        UpdateMoodAndDust(time: 0);
    }

    public override void OnUpdate(Animator animator, AnimatorState state, int layerIndex)
    {
        // A looping clip at 2.25 has played twice, so only 0.25 counts. With a length of 4, that
        // is second 1.
        var normalizedTime = animator.NormalizedTime(layerIndex);
        if (state.Clip!.Loops)
            normalizedTime -= MathF.Floor(normalizedTime);
        UpdateMoodAndDust(normalizedTime * state.Clip.Length);
    }

    public override void OnExit(Animator animator, AnimatorState state, int layerIndex)
    {
        if (face is not null)
            face.Mood = Mood.None;
    }

    void UpdateMoodAndDust(float time)
    {
        // Dust needs a crossing: a step from 0.32 to 0.35 passes a landing at 0.34, and the next
        // step no longer does.
        foreach (var landingTime in DustTimes)
            if (previousTime < landingTime && time >= landingTime)
                dust?.Emit();
        previousTime = time;
        if (face is null || Moods.Length == 0)
            return;
        var currentMood = Mood.None;
        // The last match wins, so Moods must be in ascending order of start time.
        foreach (var (startTime, mood) in Moods)
            if (startTime <= time)
                currentMood = mood;
        face.Mood = currentMood;
    }
}
