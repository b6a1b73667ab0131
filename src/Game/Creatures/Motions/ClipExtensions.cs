using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// Short methods for describing animations. Positive angles have these effects: x lowers the head, y turns it to the
/// creature's right, and z raises the right arm.
/// </summary>
static class ClipExtensions
{
    const float HipHeight = 0.42f;

    /// <summary>A relaxed pose. The bent arms hold the paws in front of the body.</summary>
    public static AnimationClip Stance(this AnimationClip clip, float armBend = 1) => clip
        .TurnArms(armBend, (0, new(0, -28, -22)))
        .TurnForearms(armBend, (0, new(0, -38, 26)))
        .Rotate("RightLeg", (0, new(0, 8, 4))).Rotate("LeftLeg", (0, new(0, -8, -4)));

    public static AnimationClip TurnArms(this AnimationClip clip, float factor,
        params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.TurnBoth("Arm", factor, keys);

    public static AnimationClip TurnForearms(this AnimationClip clip, float factor,
        params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.TurnBoth("Forearm", factor, keys);

    /// <summary>Turns a pair of bones. The angles are for the right one and are mirrored for the left one.</summary>
    public static AnimationClip TurnBoth(this AnimationClip clip, string bone, float factor,
        params ReadOnlySpan<(float, Vector3)> keys) =>
        clip.Rotate("Right" + bone, Multiply(keys, new Vector3(factor)))
            .Rotate("Left" + bone, Multiply(keys, new Vector3(factor, -factor, -factor)));

    /// <summary>
    /// A height above 1 stretches the creature, and one below 1 squashes it. Its volume stays the same.
    /// </summary>
    public static AnimationClip Squash(this AnimationClip clip, params ReadOnlySpan<(float Time, float Height)> keys)
    {
        var (stretch, move) = (new (float, Vector3)[keys.Length], new (float, Vector3)[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, height) = keys[i];
            var width = 1 / MathF.Sqrt(height);
            stretch[i] = (time, new(width, height, width));
            move[i] = (time, new(0, HipHeight * (height - 1), 0));
        }
        return clip.Scale("Hips", stretch).Move("Hips", move);
    }

    /// <summary>Moves the whole creature upwards.</summary>
    public static AnimationClip Jump(this AnimationClip clip, params ReadOnlySpan<(float Time, float Height)> keys) =>
        clip.Move("Hips", ToVectors(keys, Vector3.UnitY));

    /// <summary>Moves forwards, or backwards if the distance is negative.</summary>
    public static AnimationClip Lunge(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Distance)> keys) =>
        clip.Move("Hips", ToVectors(keys, Vector3.UnitZ));

    public static AnimationClip Nod(this AnimationClip clip, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Head", ToVectors(keys, Vector3.UnitX));

    public static AnimationClip Lean(this AnimationClip clip, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Spine", ToVectors(keys, Vector3.UnitX));

    public static AnimationClip Spin(this AnimationClip clip, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        clip.Rotate("Hips", ToVectors(keys, Vector3.UnitY));

    /// <summary>Wags the tail from side to side.</summary>
    public static AnimationClip Wag(this AnimationClip clip, float degrees, int wagCount)
    {
        var keys = new (float, Vector3)[wagCount * 2 + 1];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = (clip.Length * i / (keys.Length - 1), new(0, i % 2 == 0 ? degrees : -degrees, 0));
        return clip.Rotate("Tail", keys);
    }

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
        return clip.OpenEyes(keys);
    }

    /// <summary>Opens and closes the eyes. An openness of 0 shows a closed lid instead of the eye.</summary>
    public static AnimationClip OpenEyes(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Openness)> keys)
    {
        const float slit = 0.1f, instant = 0.001f;
        var (eyes, lids) = (new List<(float, Vector3)>(), new List<(float, Vector3)>());
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, openness) = keys[i];
            if (openness > 0)
            {
                Add(time, new(1, openness, 1), 1);
                continue;
            }
            if (i > 0 && keys[i - 1].Openness > 0)
                Add(time - instant, new(1, slit, 1), 1);
            Add(time, new(KorvuMotions.HiddenScale), 1 / KorvuMotions.HiddenScale);
            if (i < keys.Length - 1 && keys[i + 1].Openness > 0)
                Add(time + instant, new(1, slit, 1), 1);
        }
        foreach (var side in (ReadOnlySpan<string>)["Right", "Left"])
            clip.Scale(side + "Eye", [.. eyes]).Scale(side + "Lid", [.. lids]);
        return clip;

        void Add(float time, Vector3 eyeScale, float lidScale)
        {
            eyes.Add((time, eyeScale));
            lids.Add((time, new(lidScale)));
        }
    }

    /// <summary>
    /// Moves one pupil: positive x is outwards, and positive y is up. The head is curved, so a pupil that looks inwards
    /// or down must also move forwards to stay visible.
    /// </summary>
    public static AnimationClip MovePupil(this AnimationClip clip, string side,
        params ReadOnlySpan<(float Time, Vector2 Offset)> keys)
    {
        var moves = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, offset) = keys[i];
            moves[i] =
                (time, new(side == "Right" ? offset.X : -offset.X, offset.Y,
                    MathF.Max(-offset.X, 0) * 1.15f + MathF.Max(-offset.Y, 0) * 0.8f));
        }
        return clip.Move(side + "Pupil", moves);
    }

    /// <summary>Stretches the upper body towards its front and back, like a fast movement in a cartoon.</summary>
    public static AnimationClip Smear(this AnimationClip clip, params ReadOnlySpan<(float Time, float Length)> keys)
    {
        var stretch = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            stretch[i] =
                (keys[i].Time, new(1 / MathF.Sqrt(keys[i].Length), 1 / MathF.Sqrt(keys[i].Length), keys[i].Length));
        return clip.Scale("Chest", stretch);
    }

    /// <summary>Makes both arms larger, so that raised paws reach above the head.</summary>
    public static AnimationClip EnlargeArms(this AnimationClip clip,
        params ReadOnlySpan<(float Time, float Size)> keys) =>
        clip.Scale("RightArm", ToVectors(keys, Vector3.One)).Scale("LeftArm", ToVectors(keys, Vector3.One));

    static (float, Vector3)[] ToVectors(ReadOnlySpan<(float Time, float Value)> keys, Vector3 axis)
    {
        var vectors = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            vectors[i] = (keys[i].Time, axis * keys[i].Value);
        return vectors;
    }

    static (float, Vector3)[] Multiply(ReadOnlySpan<(float Time, Vector3 Angles)> keys, Vector3 factors)
    {
        var scaled = new (float, Vector3)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            scaled[i] = (keys[i].Time, keys[i].Angles * factors);
        return scaled;
    }
}
