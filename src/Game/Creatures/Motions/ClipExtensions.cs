/*
 * Turns short lists of keyframes into the bone tracks of an AnimationClip. Most methods convert a
 * single number per key into a vector, through ToVectors or their own loop, and pass it to Rotate,
 * Move or Scale for a named bone. Each returns a clip, so calls can be chained. Several methods
 * drive the same bone, for example Jump and SquashAndStretch both move the hips, and the clips
 * rely on such movements working together. Paired bones take the angles of the right side, and
 * MultiplyAngles mirrors them for the left.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// Adds movements to the animation clip of a Korvu. Angles are in degrees around the axes x, y and z. Positive angles
/// lower the head (x), turn the head to the Korvu's right (y) and raise the right arm (z).
/// </summary>
static class ClipExtensions
{
    /// <summary>
    /// SquashAndStretch uses this height to work out how far the hips must sink or rise so that the
    /// feet stay on the ground.
    /// </summary>
    const float HipHeight = 0.42f;

    /// <summary>
    /// One key at time 0 gives a pose instead of a movement. A factor of 0.5 turns the right arm by
    /// (0, -14, -11) and the left by (0, 14, 11). The legs ignore the factor.
    /// </summary>
    public static AnimationClip AddBasePose(this AnimationClip clip, float armBendFactor = 1) => clip
        .TurnArms((0, armBendFactor * new Vector3(0, -28, -22)))
        .TurnForearms((0, armBendFactor * new Vector3(0, -38, 26)))
        .Rotate("RightLeg", (0, new(0, 8, 4))).Rotate("LeftLeg", (0, new(0, -8, -4)));

    public static AnimationClip TurnArms(this AnimationClip clip, params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.TurnPair("Arm", keys);

    public static AnimationClip TurnForearms(this AnimationClip clip, params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.TurnPair("Forearm", keys);

    /// <summary>The angles are those of the right bone. The left bone turns in mirror image.</summary>
    public static AnimationClip TurnPair(this AnimationClip clip, string bone,
        params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.Rotate("Right" + bone, keys).Rotate("Left" + bone, MultiplyAngles(keys, new Vector3(1, -1, -1)));

    /// <summary>
    /// Width and depth change against the height, so the volume stays the same. A height factor of
    /// 0.9 gives a width factor of about 1.054 and lowers the hips by 0.042. Factors must be above
    /// 0 because of the square root and the division.
    /// </summary>
    public static AnimationClip SquashAndStretch(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float HeightFactor)> keys)
    {
        var (scaleKeys, moveKeys) = (new (float, Vector3)[keys.Length], new (float, Vector3)[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, heightFactor) = keys[i];
            var widthFactor = 1 / MathF.Sqrt(heightFactor);
            scaleKeys[i] = (time, new(widthFactor, heightFactor, widthFactor));
            moveKeys[i] = (time, new(0, HipHeight * (heightFactor - 1), 0));
        }
        return clip.Scale("Hips", scaleKeys).Move("Hips", moveKeys);
    }

    public static AnimationClip Jump(this AnimationClip clip, params ReadOnlySpan<(float Time, float Height)> keys) =>
        clip.Move("Hips", ToVectors(keys, Vector3.UnitY));

    public static AnimationClip MoveForwards(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Distance)> keys) =>
        clip.Move("Hips", ToVectors(keys, Vector3.UnitZ));

    public static AnimationClip Nod(this AnimationClip clip, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Head", ToVectors(keys, Vector3.UnitX));

    public static AnimationClip Lean(this AnimationClip clip, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Spine", ToVectors(keys, Vector3.UnitX));

    public static AnimationClip TurnBody(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Hips", ToVectors(keys, Vector3.UnitY));

    /// <summary>
    /// Two wags make five evenly spaced keys: in a clip of 4 seconds, the tail is at +degrees at 0,
    /// 2 and 4 and at -degrees at 1 and 3. The odd number of keys makes the last equal the first,
    /// so loops have no jump. wagCount must be at least 1, or the time is divided by zero.
    /// </summary>
    public static AnimationClip Wag(this AnimationClip clip, float degrees, int wagCount)
    {
        var keys = new (float, Vector3)[wagCount * 2 + 1];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = (clip.Length * i / (keys.Length - 1), new(0, i % 2 == 0 ? degrees : -degrees, 0));
        return clip.Rotate("Tail", keys);
    }

    /// <summary>
    /// Each blink takes 0.17 seconds. Blink(0.7f) closes the eye by 0.75, keeps it shut until 0.81
    /// and opens it by 0.87. Start times must ascend and lie at least 0.17 apart to keep the keys
    /// in order.
    /// </summary>
    public static AnimationClip Blink(this AnimationClip clip, params ReadOnlySpan<float> startTimes)
    {
        Span<(float, float)> keys = stackalloc (float, float)[startTimes.Length * 4 + 1];
        keys[0] = (0, 1);
        for (var i = 0; i < startTimes.Length; i++)
        {
            var start = startTimes[i];
            (keys[i * 4 + 1], keys[i * 4 + 2], keys[i * 4 + 3], keys[i * 4 + 4]) =
                ((start, 1), (start + 0.05f, 0), (start + 0.11f, 0), (start + 0.17f, 1));
        }
        return clip.SetEyeOpenness(keys);
    }

    /// <summary>An openness of 0 shows a closed lid instead of the eye.</summary>
    public static AnimationClip SetEyeOpenness(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Openness)> keys)
    {
        // The eye narrows to the slit, then swaps with the lid within instantSeconds, so that the
        // two are not seen blending into each other.
        const float slitOpenness = 0.1f, instantSeconds = 0.001f;
        // In the neutral pose, the tiny scale HiddenBoneScale hides the lids. These factors multiply that scale.
        const float hiddenLidFactor = 1, visibleLidFactor = 1 / KorvuMotions.HiddenBoneScale;
        var (eyeKeys, lidKeys) = (new List<(float, Vector3)>(), new List<(float, Vector3)>());
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, openness) = keys[i];
            if (openness > 0)
            {
                AddKeys(time, new(1, openness, 1), hiddenLidFactor);
                continue;
            }
            // Only a change between open and closed needs a slit key. For a blink at 0.7, the slit
            // keys are at 0.749 and 0.811, and the lid shows from 0.75 to 0.81. Neighbouring
            // closed keys get none between them, which keeps the lid in place.
            if (i > 0 && keys[i - 1].Openness > 0)
                AddKeys(time - instantSeconds, new(1, slitOpenness, 1), hiddenLidFactor);
            AddKeys(time, new(KorvuMotions.HiddenBoneScale), visibleLidFactor);
            if (i < keys.Length - 1 && keys[i + 1].Openness > 0)
                AddKeys(time + instantSeconds, new(1, slitOpenness, 1), hiddenLidFactor);
        }
        foreach (var side in (ReadOnlySpan<string>)["Right", "Left"])
            clip.Scale(side + "Eye", [.. eyeKeys]).Scale(side + "Lid", [.. lidKeys]);
        return clip;

        void AddKeys(float time, Vector3 eyeFactors, float lidFactor)
        {
            eyeKeys.Add((time, eyeFactors));
            lidKeys.Add((time, new(lidFactor)));
        }
    }

    /// <summary>A positive x moves the pupil outwards.</summary>
    public static AnimationClip MovePupil(this AnimationClip clip, string side,
        params ReadOnlySpan<(float Time, Vector2 Offset)> keys)
    {
        // For the right pupil, an offset of (-0.1, -0.05) becomes (-0.1, -0.05, 0.155), since 0.1
        // * 1.15 + 0.05 * 0.8 = 0.155. The left pupil gets x = 0.1 instead.
        var moveKeys = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, offset) = keys[i];
            // A pupil that moves inwards or down must also move forwards. Otherwise the curved head hides the pupil.
            moveKeys[i] =
                (time, new(side == "Right" ? offset.X : -offset.X, offset.Y,
                    MathF.Max(-offset.X, 0) * 1.15f + MathF.Max(-offset.Y, 0) * 0.8f));
        }
        return clip.Move(side + "Pupil", moveKeys);
    }

    /// <summary>
    /// Keeps the volume as SquashAndStretch does, but along the depth: a factor of 1.45 makes the
    /// chest about 0.83 times as wide and high. Factors must be above 0.
    /// </summary>
    public static AnimationClip StretchChest(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float DepthFactor)> keys)
    {
        var scaleKeys = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, depthFactor) = keys[i];
            scaleKeys[i] = (time, new(1 / MathF.Sqrt(depthFactor), 1 / MathF.Sqrt(depthFactor), depthFactor));
        }
        return clip.Scale("Chest", scaleKeys);
    }

    public static AnimationClip EnlargeArms(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float SizeFactor)> keys) =>
        clip.Scale("RightArm", ToVectors(keys, Vector3.One)).Scale("LeftArm", ToVectors(keys, Vector3.One));

    /// <summary>
    /// The factors pick the axis: a key (0.3, 12) with UnitX becomes (0.3, (12, 0, 0)), and with
    /// Vector3.One the value fills all three axes.
    /// </summary>
    static (float, Vector3)[] ToVectors(ReadOnlySpan<(float Time, float Value)> keys, Vector3 factors)
    {
        var vectors = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            vectors[i] = (keys[i].Time, factors * keys[i].Value);
        return vectors;
    }

    /// <summary>
    /// With (1, -1, -1), the angles (0, -28, -22) become (0, 28, 22), while a nod around x stays
    /// the same on both sides.
    /// </summary>
    static (float, Vector3)[] MultiplyAngles(ReadOnlySpan<(float Time, Vector3 Angles)> keys, Vector3 factors)
    {
        var scaled = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            scaled[i] = (keys[i].Time, keys[i].Angles * factors);
        return scaled;
    }
}
