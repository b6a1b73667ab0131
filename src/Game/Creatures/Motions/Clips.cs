/*
 * Builds each clip once, when the class is first used, as a chain of calls that start from a new
 * AnimationClip and add one kind of movement each. All except Ready begin with AddBasePose, and
 * the later keys are offsets from that pose, so default or a factor of 1 means no change. Looping
 * clips end in the pose they start with, or the repeat would show a jump. Most of the others
 * return to the base pose, but Defeat and PatEntry end in the pose that Sobbing and Patted begin
 * with. Flinch builds the three SoftHits from different angles.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>The animations of a Korvu. The pairs are keyframes: a time in seconds and a value.</summary>
static class Clips
{
    /// <summary>
    /// Two breaths fill the 4 seconds, with the arms rising at the same times as the body, at 1 and
    /// 3. The sway to each side lasts the whole loop, and the head follows slightly later, at 1.1
    /// and 3.2. The second blink ends at 3.07, before the third starts at 3.15.
    /// </summary>
    public static readonly AnimationClip Idle = new AnimationClip("Idle", length: 4, loops: true).AddBasePose()
        .SquashAndStretch((0, 1), (1, 1.014f), (2, 1), (3, 1.014f), (4, 1))
        .TurnArms((0, default), (1, new(0, 0, 4)), (2, default), (3, new(0, 0, 4)), (4, default))
        .Move("Hips", (0, default), (1, new(0.025f, 0, 0)), (3, new(-0.025f, 0, 0)), (4, default))
        .Rotate("Hips", (0, default), (1, new(0, 0, -2)), (3, new(0, 0, 2)), (4, default))
        .Rotate("Head", (0, default), (1.1f, new(2, 3, 2)), (2.2f, new(-1, 0, 0)), (3.2f, new(2, -3, -2)), (4, default))
        .Wag(degrees: 12, wagCount: 3).Blink(0.7f, 2.9f, 3.15f);

    /// <summary>
    /// Looks left first, as negative y is left, then right. The chest turns only 10 degrees and
    /// arrives about 0.1 seconds after the head. Both blinks fall within the fast head turns, which
    /// last from 0 to 0.35 and from 1 to 1.4.
    /// </summary>
    public static readonly AnimationClip LookAround = new AnimationClip("Look around", length: 2.6f).AddBasePose()
        .Rotate("Head", (0, default), (0.35f, new(2, -32, 4)), (1, new(-2, -34, 4)), (1.4f, new(3, 34, -5)),
            (2.1f, new(-2, 34, -5)), (2.6f, default))
        .Rotate("Chest", (0, default), (0.45f, new(0, -10, 0)), (1, new(0, -10, 0)), (1.5f, new(0, 10, 0)),
            (2.1f, new(0, 10, 0)), (2.6f, default))
        .TurnPair("Ear", (0, default), (0.3f, new(0, 0, 8)), (2.1f, new(0, 0, 8)), (2.6f, default))
        .Blink(0.22f, 1.25f).Wag(degrees: 14, wagCount: 2);

    /// <summary>
    /// The body sinks to 0.95 before it stretches to 1.062, which lifts the hips by about 0.026.
    /// Spine and head both bend backwards with negative angles. The low bend factor keeps the
    /// forearms nearly straight while the arms are up.
    /// </summary>
    public static readonly AnimationClip Stretching = new AnimationClip("Stretching", length: 3)
        .AddBasePose(armBendFactor: 0.4f)
        .TurnArms((0, default), (0.7f, new(0, -10, 85)), (1.9f, new(0, -10, 92)), (2.5f, new(0, 0, 10)),
            (3, default))
        .SquashAndStretch((0, 1), (0.35f, 0.95f), (0.9f, 1.056f), (1.9f, 1.062f), (2.4f, 0.969f), (3, 1))
        .Lean((0, 0), (0.9f, -10), (1.9f, -12), (3, 0))
        .Nod((0, 0), (0.9f, -14), (1.9f, -16), (2.5f, 6), (3, 0))
        .Wag(degrees: 10, wagCount: 2);

    /// <summary>
    /// The right arm punches at 0.38 and 1.28 and the left at 0.8, each after a short pull back. At
    /// a punch, the forearm keys (0, 38, -24) undo most of the base bend of (0, -49.4, 33.8), so
    /// the arm straightens. The body turns left with the right punches and right with the left one,
    /// which brings the punching shoulder forwards. The small jumps land close to each punch, so
    /// these times must change together.
    /// </summary>
    public static readonly AnimationClip Shadowboxing = new AnimationClip("Shadowboxing", length: 2)
        .AddBasePose(armBendFactor: 1.3f)
        .Rotate("RightArm", (0, default), (0.25f, new(0, 18, 0)), (0.38f, new(0, -62, 24)),
            (0.6f, default), (1.15f, new(0, 18, 0)), (1.28f, new(0, -62, 24)), (1.6f, default))
        .Rotate("RightForearm", (0, default), (0.38f, new(0, 38, -24)), (0.6f, default),
            (1.28f, new(0, 38, -24)), (1.6f, default))
        .Rotate("LeftArm", (0, default), (0.65f, new(0, -18, 0)), (0.8f, new(0, 62, -24)), (1.05f, default))
        .Rotate("LeftForearm", (0, default), (0.8f, new(0, -38, 24)), (1.05f, default))
        .TurnBody((0, 0), (0.25f, 12), (0.38f, -22), (0.65f, 0), (0.8f, 24), (1.15f, 8),
            (1.28f, -24), (1.6f, 4), (2, 0))
        .Jump((0, 0), (0.2f, 0.05f), (0.4f, 0), (0.6f, 0.05f), (0.8f, 0), (1.05f, 0.05f), (1.28f, 0), (2, 0))
        .Blink(1.75f).Wag(degrees: 18, wagCount: 4);

    /// <summary>Must be so small that it does not distract the player during a match.</summary>
    public static readonly AnimationClip EarFlick = new AnimationClip("Ear flick", length: 1.2f).AddBasePose()
        .Rotate("RightEar",
            (0, default), (0.12f, new(0, 0, -20)), (0.24f, new(0, 0, 8)), (0.36f, new(0, 0, -16)), (0.6f, default))
        // Korvu with hanging ears have this bone.
        .Rotate("RightEarFlop",
            (0, default), (0.12f, new(0, 0, 20)), (0.24f, default), (0.36f, new(0, 0, 16)), (0.6f, default))
        .Nod((0, 0), (0.3f, 4), (1.2f, 0)).Blink(0.3f).Wag(degrees: 8, wagCount: 1);

    /// <summary>
    /// The arm first dips by 14 degrees, with a crouch to 0.963 at the same moment, then swings up
    /// to 78 at 0.36. The head goes down with the dip and up with the draw. The turn of the body
    /// changes from right to left at these times too.
    /// </summary>
    public static readonly AnimationClip DrawCard = new AnimationClip("Draw card", length: 0.9f).AddBasePose()
        .Rotate("RightArm", (0, default), (0.16f, new(0, 24, -14)), (0.36f, new(0, -40, 78)),
            (0.56f, new(0, -36, 70)), (0.9f, default))
        .Rotate("RightForearm", (0, default), (0.36f, new(0, 20, 10)), (0.9f, default))
        .SquashAndStretch((0, 1), (0.16f, 0.963f), (0.36f, 1.037f), (0.6f, 0.994f), (0.9f, 1))
        .Nod((0, 0), (0.16f, 7), (0.4f, -12), (0.9f, 0))
        .TurnBody((0, 0), (0.16f, 10), (0.36f, -12), (0.9f, 0)).Blink(0.6f).Wag(degrees: 16, wagCount: 2);

    /// <summary>
    /// SetEyeOpenness is used because the eyes stay closed from 0.7 to 1.5, far longer than a
    /// Blink. The spine leans back by 5 degrees before it bends 28 forwards, and the head adds 16
    /// more. The arms reach their place at 0.4 and hold it until 1.9, so that they are still while
    /// the body goes down and comes up.
    /// </summary>
    public static readonly AnimationClip Bow = new AnimationClip("Bow", length: 2.4f).AddBasePose(armBendFactor: 0.5f)
        .TurnForearms((0, default), (0.4f, new(0, -62, 10)), (1.9f, new(0, -62, 10)), (2.4f, default))
        .TurnArms((0, default), (0.4f, new(0, -34, 4)), (1.9f, new(0, -34, 4)), (2.4f, default))
        .Lean((0, 0), (0.35f, -5), (0.8f, 28), (1.4f, 28), (1.9f, -3), (2.4f, 0))
        .Nod((0, 0), (0.8f, 16), (1.4f, 16), (1.9f, -4), (2.4f, 0))
        .SetEyeOpenness((0, 1), (0.6f, 1), (0.7f, 0), (1.5f, 0), (1.65f, 1), (2.4f, 1)).Wag(degrees: 6, wagCount: 1);

    /// <summary>
    /// Stands side-on, so the limbs need separate angles for right and left instead of the mirrored
    /// base pose. The body is turned 46 degrees to the right and the head about 40 back to the
    /// left, which leaves the face nearly forwards. The feet tilt against the legs, for example -22
    /// against 24 on the right, to stay almost level. Tracks with a single key hold still, and the
    /// others end on their first value for the loop.
    /// </summary>
    public static readonly AnimationClip Ready = new AnimationClip("Ready", length: 1.2f, loops: true)
        .Rotate("RightLeg", (0, new(24, 20, 30))).Rotate("LeftLeg", (0, new(-20, -24, -34)))
        .Rotate("RightFoot", (0, new(-22, 0, -26))).Rotate("LeftFoot", (0, new(18, 0, 30)))
        .SquashAndStretch((0, 0.9f), (0.3f, 0.93f), (0.6f, 0.9f), (0.9f, 0.93f), (1.2f, 0.9f))
        .Move("Hips", (0, default), (0.3f, new(0.02f, 0, 0.02f)), (0.6f, default),
            (0.9f, new(-0.02f, 0, -0.02f)), (1.2f, default))
        .TurnBody((0, 46)).Lean((0, 6), (0.6f, 9), (1.2f, 6)).Rotate("Chest", (0, new(0, 0, 8)))
        .Rotate("RightArm", (0, new(0, -20, 12)), (0.6f, new(0, -20, 18)), (1.2f, new(0, -20, 12)))
        .Rotate("RightForearm", (0, new(0, -70, 50)))
        .Rotate("LeftArm", (0, new(0, 24, -22)), (0.6f, new(0, 24, -28)), (1.2f, new(0, 24, -22)))
        .Rotate("LeftForearm", (0, new(0, 20, -34)))
        .Rotate("Head", (0, new(2, -40, -4)), (0.6f, new(5, -42, -4)), (1.2f, new(2, -40, -4)))
        .Wag(degrees: 14, wagCount: 2).Blink(0.8f);

    /// <summary>
    /// Falls from a height of 1.4 and lands at 0.34, the moment at which the full turn from -360 to
    /// 0 ends. The deepest squash, 0.839, comes just after the landing, at 0.4, and a small bounce
    /// of 0.1 follows at 0.62. Starting at -360 looks the same as starting at 0, but makes the body
    /// spin once.
    /// </summary>
    public static readonly AnimationClip Arrive = new AnimationClip("Arrive", length: 1.3f).AddBasePose()
        .Jump((0, 1.4f), (0.34f, 0), (0.62f, 0.1f), (0.8f, 0), (1.3f, 0))
        .SquashAndStretch((0, 1.099f), (0.3f, 1.074f), (0.4f, 0.839f), (0.62f, 1.05f), (0.84f, 0.969f),
            (1.05f, 1.006f), (1.3f, 1))
        .TurnArms((0, new(0, 0, 90)), (0.34f, new(0, 0, 60)), (0.5f, new(0, -20, -16)),
            (0.8f, new(0, 0, 12)), (1.3f, default))
        .TurnBody((0, -360), (0.34f, 0), (1.3f, 0)).Nod((0, -10), (0.4f, 16), (0.65f, -6), (1.3f, 0))
        .Blink(0.42f).Wag(degrees: 16, wagCount: 2);

    /// <summary>
    /// The order is front, right, left, and code that picks by index depends on it. The last two
    /// mirror each other: turn and tilt change sign, but the lean stays at -8.
    /// </summary>
    public static readonly AnimationClip[] SoftHits =
    [
        Flinch("Hit from the front", turn: 0, lean: -16, tilt: 0),
        Flinch("Hit from the right", turn: 16, lean: -8, tilt: 14),
        Flinch("Hit from the left", turn: -16, lean: -8, tilt: -14),
    ];

    /// <summary>
    /// The blow arrives within 0.05 seconds, and the pose then barely changes until 0.16, which
    /// makes the hit readable. The Korvu flies back to -0.52, lands at about 0.4 with a squash to
    /// 0.8, and returns to its place by 1.3. The chest deepens to 1.45 at the start, so it narrows
    /// to about 0.83. After the landing, the head shakes from 18 to -18 degrees.
    /// </summary>
    public static readonly AnimationClip HardHit = new AnimationClip("Hard hit", length: 1.3f)
        .AddBasePose(armBendFactor: 0.5f)
        .MoveForwards((0, 0), (0.05f, -0.34f), (0.16f, -0.38f), (0.36f, -0.52f), (0.7f, -0.44f), (1.3f, 0))
        .Jump((0, 0), (0.05f, 0.1f), (0.16f, 0.13f), (0.26f, 0.22f), (0.4f, 0), (1.3f, 0))
        .SquashAndStretch((0, 1), (0.05f, 0.92f), (0.16f, 0.92f), (0.26f, 1.05f), (0.42f, 0.8f), (0.62f, 1.03f),
            (0.9f, 0.988f), (1.3f, 1))
        .StretchChest((0, 1), (0.04f, 1.45f), (0.13f, 1.3f), (0.2f, 1))
        .Lean((0, 0), (0.05f, -34), (0.16f, -36), (0.42f, 22), (0.8f, 10), (1.3f, 0))
        .Rotate("Head", (0, default), (0.05f, new(-30, 12, 14)), (0.16f, new(-32, 12, 14)), (0.42f, new(26, 0, -8)),
            (0.64f, new(6, 18, 0)), (0.82f, new(6, -18, 0)), (1, new(2, 8, 0)), (1.3f, default))
        .TurnArms((0, default), (0.05f, new(0, 36, 56)), (0.16f, new(0, 40, 62)),
            (0.46f, new(0, 0, -10)), (1.3f, default))
        .Rotate("RightLeg", (0, default), (0.06f, new(-50, 0, 10)), (0.26f, new(-40, 0, 10)), (0.4f, default))
        .Rotate("LeftLeg", (0, default), (0.06f, new(-30, 0, -10)), (0.26f, new(-20, 0, -10)), (0.4f, default))
        .Blink(1).Wag(degrees: 4, wagCount: 1);

    /// <summary>
    /// Ends slumped instead of in the base pose. Its last values are a height of 0.913, a lean of
    /// 12, a nod of -2, arms at (0, 4, -20), ears at -26 and a tail at -45, which are the first
    /// values of Sobbing. Change them in both clips, or the move from one to the other will jump.
    /// </summary>
    public static readonly AnimationClip Defeat = new AnimationClip("Defeat", length: 1.6f)
        .AddBasePose(armBendFactor: 0.3f)
        .SquashAndStretch((0, 1), (0.2f, 1.037f), (0.55f, 0.876f), (0.8f, 0.926f), (1.6f, 0.913f))
        .Lean((0, 0), (0.2f, -10), (0.6f, 16), (1.6f, 12))
        .Nod((0, 0), (0.25f, -12), (0.7f, 4), (1.6f, -2))
        .TurnArms((0, default), (0.2f, new(0, 0, 22)), (0.6f, new(0, 4, -22)), (1.6f, new(0, 4, -20)))
        .TurnPair("Ear", (0, default), (0.7f, new(0, 0, -26)), (1.6f, new(0, 0, -26)))
        .Rotate("Tail", (0, default), (0.7f, new(-45, 0, 0)));

    /// <summary>
    /// Continues the last pose of Defeat, with the same bend factor. Arms, ears and tail have a
    /// single key and stay down. The head jerks up to -8 at 0.25 and 0.7 as the body rises to
    /// 0.938, which gives two sobs, and a calmer breath fills the second half.
    /// </summary>
    public static readonly AnimationClip Sobbing = new AnimationClip("Sobbing", length: 2, loops: true)
        .AddBasePose(armBendFactor: 0.3f)
        .SquashAndStretch((0, 0.913f), (0.25f, 0.938f), (0.45f, 0.907f), (0.7f, 0.938f), (1, 0.913f),
            (1.6f, 0.932f), (2, 0.913f))
        .Lean((0, 12), (1, 14), (2, 12)).Nod((0, -2), (0.25f, -8), (0.45f, 0), (0.7f, -8), (1, -2), (2, -2))
        .TurnArms((0, new(0, 4, -20))).TurnPair("Ear", (0, new(0, 0, -26)))
        .Rotate("Tail", (0, new(-45, 0, 0)));

    /// <summary>
    /// A high jump with a full turn is followed by a lower one without. The turn runs from 0.2 to
    /// 0.66, just before the landing at 0.68. It then stays at 360, which looks like 0 when the
    /// loop restarts. A last key of 0 would spin the body back. The arms are largest, at 1.5, when
    /// they are raised highest, at 0.4 and 1.06.
    /// </summary>
    public static readonly AnimationClip Victory = new AnimationClip("Victory", length: 1.5f, loops: true)
        .AddBasePose(armBendFactor: 0.4f)
        .Jump((0, 0), (0.16f, 0), (0.42f, 0.42f), (0.68f, 0), (0.84f, 0), (1.06f, 0.24f), (1.28f, 0), (1.5f, 0))
        .SquashAndStretch((0, 1), (0.14f, 0.888f), (0.36f, 1.074f), (0.72f, 0.913f), (0.84f, 0.938f), (1.06f, 1.05f),
            (1.32f, 0.938f), (1.5f, 1))
        .TurnArms((0, new(0, 0, 40)), (0.14f, new(0, 0, -4)), (0.4f, new(0, 34, 92)),
            (0.84f, new(0, 20, 60)), (1.06f, new(0, 34, 92)), (1.5f, new(0, 0, 40)))
        .EnlargeArms((0, 1), (0.14f, 1), (0.4f, 1.5f), (0.84f, 1.15f), (1.06f, 1.5f), (1.5f, 1))
        .TurnBody((0, 0), (0.2f, 0), (0.66f, 360), (1.5f, 360))
        .Nod((0, 0), (0.14f, 10), (0.4f, -14), (0.8f, 6), (1.06f, -12), (1.5f, 0))
        .Wag(degrees: 26, wagCount: 4);

    /// <summary>
    /// The upper arm stays raised from 0.25 to 1.3 while the forearm alone waves, between -34 and
    /// 10 degrees. The whole arm grows by half for that time and is back to its size at 1.6. Head
    /// and spine tilt the same way to balance the raised arm.
    /// </summary>
    public static readonly AnimationClip Wave = new AnimationClip("Wave", length: 1.6f)
        .AddBasePose(armBendFactor: 0.8f)
        .Rotate("RightArm", (0, default), (0.25f, new(0, 34, 84)), (1.3f, new(0, 34, 84)), (1.6f, default))
        .Scale("RightArm", (0, new(1)), (0.25f, new(1.5f)), (1.3f, new(1.5f)), (1.6f, new(1)))
        .Rotate("RightForearm", (0, default), (0.25f, new(0, 30, 6)), (0.45f, new(0, 30, -34)), (0.65f, new(0, 30, 10)),
            (0.85f, new(0, 30, -34)), (1.05f, new(0, 30, 10)), (1.3f, new(0, 30, 0)), (1.6f, default))
        .Rotate("Head", (0, default), (0.3f, new(-4, 0, -13)), (1.2f, new(-4, 0, -11)), (1.6f, default))
        .Rotate("Spine", (0, default), (0.3f, new(0, 0, -9)), (1.2f, new(0, 0, -8)), (1.6f, default))
        .SquashAndStretch((0, 1), (0.12f, 0.95f), (0.32f, 1.04f), (0.7f, 1), (1.6f, 1)).Wag(degrees: 22, wagCount: 4);

    /// <summary>Turns around once to show a new trait.</summary>
    public static readonly AnimationClip Reveal = new AnimationClip("Reveal", length: 1.5f)
        .AddBasePose(armBendFactor: 0.5f)
        .SquashAndStretch((0, 1), (0.2f, 0.864f), (0.46f, 1.087f), (0.78f, 0.938f), (1, 1.019f), (1.5f, 1))
        .TurnBody((0, 0), (0.2f, -24), (0.72f, 360), (1.5f, 360))
        .Jump((0, 0), (0.2f, 0), (0.46f, 0.3f), (0.74f, 0), (1.5f, 0))
        .TurnArms((0, default), (0.2f, new(0, -20, -14)), (0.6f, new(0, 0, 80)), (1.1f, new(0, 14, 62)),
            (1.5f, default))
        .Nod((0, 0), (0.2f, 12), (0.6f, -10), (1.1f, -6), (1.5f, 0)).Blink(0.2f).Wag(degrees: 24, wagCount: 3);

    /// <summary>
    /// Two barks come at 0.36 and 0.62, when the spine is at 22 degrees and the body is stretched.
    /// Between them, at 0.5, the spine eases to 8 and the head lifts to -12, which separates the
    /// barks. The body leans back at 0.22 to gather force and stays forwards until the second bark
    /// is over.
    /// </summary>
    public static readonly AnimationClip Bark = new AnimationClip("Bark", length: 1).AddBasePose()
        .Lean((0, 0), (0.22f, -15), (0.36f, 22), (0.5f, 8), (0.62f, 22), (1, 0))
        .Nod((0, 0), (0.22f, -20), (0.36f, 6), (0.5f, -12), (0.62f, 6), (1, 0))
        .MoveForwards((0, 0), (0.22f, -0.08f), (0.36f, 0.16f), (0.62f, 0.18f), (1, 0))
        .SquashAndStretch((0, 1), (0.22f, 0.95f), (0.36f, 1.043f), (0.5f, 0.969f), (0.62f, 1.037f), (1, 1))
        .TurnArms((0, default), (0.22f, new(0, 12, 10)), (0.36f, new(0, 34, -18)),
            (0.64f, new(0, 34, -18)), (1, default))
        .Wag(degrees: 6, wagCount: 1).Blink(0.84f);

    /// <summary>
    /// Draws back by 0.16, then lunges 0.62 forwards within 0.14 seconds, with the jump at its
    /// highest on the way. The head shakes from side to side between 0.52 and 0.7, while the body
    /// is still close to the target. The second, lower hop at 0.76 carries the Korvu back.
    /// </summary>
    public static readonly AnimationClip Bite = new AnimationClip("Bite", length: 1.1f).AddBasePose()
        .MoveForwards((0, 0), (0.3f, -0.16f), (0.44f, 0.62f), (0.62f, 0.56f), (1.1f, 0))
        .Jump((0, 0), (0.3f, 0), (0.38f, 0.22f), (0.48f, 0.02f), (0.76f, 0.08f), (0.94f, 0), (1.1f, 0))
        .SquashAndStretch((0, 1), (0.28f, 0.888f), (0.4f, 1.087f), (0.52f, 0.938f), (0.8f, 1.019f), (1.1f, 1))
        .Lean((0, 0), (0.3f, -14), (0.42f, 32), (0.62f, 20), (1.1f, 0))
        .Rotate("Head", (0, default), (0.3f, new(-24, 0, 0)), (0.44f, new(10, 0, 0)),
            (0.52f, new(6, 14, 0)), (0.6f, new(6, -14, 0)), (0.7f, new(0, 6, 0)), (1.1f, default))
        .TurnArms((0, default), (0.3f, new(0, 30, 24)), (0.46f, new(0, 44, -10)), (1.1f, default))
        .Wag(degrees: 4, wagCount: 1).Blink(0.9f);

    /// <summary>
    /// The body winds up 44 degrees to the right and swings to -46, which brings the right paw
    /// forwards at 0.4. The head turns against it by 34, so the face stays within about 12 degrees
    /// of straight ahead. The forearm straightens, grows to 1.55 and moves forwards at that same
    /// time, so the strike depends on these keys staying together.
    /// </summary>
    public static readonly AnimationClip PawAttack = new AnimationClip("Paw", length: 1)
        .AddBasePose(armBendFactor: 1.1f)
        .TurnBody((0, 0), (0.28f, 44), (0.4f, -46), (0.56f, -38), (1, 0))
        .MoveForwards((0, 0), (0.28f, -0.12f), (0.4f, 0.36f), (0.56f, 0.34f), (1, 0))
        .SquashAndStretch((0, 1), (0.28f, 0.926f), (0.4f, 1.031f), (0.6f, 0.981f), (1, 1))
        .Rotate("RightArm", (0, default), (0.28f, new(0, 46, 14)), (0.4f, new(0, -30, 24)),
            (0.56f, new(0, -30, 22)), (1, default))
        .Rotate("RightForearm", (0, default), (0.28f, new(0, -46, 0)), (0.4f, new(0, 40, -26)),
            (0.56f, new(0, 38, -24)), (1, default))
        .Scale("RightForearm", (0, new(1)), (0.28f, new(0.9f)), (0.4f, new(1.55f)), (0.56f, new(1.4f)), (1, new(1)))
        .Rotate("LeftArm", (0, default), (0.4f, new(0, -34, 12)), (1, default))
        .Rotate("Head", (0, default), (0.28f, new(4, -34, 0)), (0.4f, new(2, 34, 0)),
            (0.56f, new(2, 28, 0)), (1, default))
        .Wag(degrees: 8, wagCount: 1).Blink(0.8f);

    /// <summary>
    /// Winds up to -50, then turns 422 degrees to 372 by 0.72, overshoots the full circle by 12 and
    /// settles at 360. It must end at 360 and not at 0, or the body would spin back. The tail lifts
    /// and grows to 1.5 at 0.52, around the top of the jump, and is normal again at 0.9.
    /// </summary>
    public static readonly AnimationClip TailAttack = new AnimationClip("Tail", length: 1.3f).AddBasePose()
        .TurnBody((0, 0), (0.3f, -50), (0.72f, 372), (0.9f, 356), (1.3f, 360))
        .Jump((0, 0), (0.3f, 0), (0.5f, 0.26f), (0.72f, 0), (1.3f, 0))
        .SquashAndStretch((0, 1), (0.3f, 0.876f), (0.5f, 1.074f), (0.76f, 0.913f), (0.95f, 1.019f), (1.3f, 1))
        .TurnArms((0, default), (0.3f, new(0, 0, -12)), (0.5f, new(0, 20, 52)), (0.9f, new(0, 0, 10)),
            (1.3f, default))
        .Scale("Tail", (0, new(1)), (0.3f, new(1)), (0.52f, new(1.5f)), (0.9f, new(1)))
        .Rotate("Tail", (0, default), (0.52f, new(40, 0, 0)), (0.9f, default))
        .Lean((0, 0), (0.3f, 10), (0.5f, -8), (0.76f, 10), (1.3f, 0)).Blink(1);

    /// <summary>
    /// Crouches forwards at 0.4, then raises spine and head together, by 16 and 36 degrees at 0.8.
    /// The howl lasts until 1.6, and the tilt of 3 degrees to alternate sides makes the head
    /// tremble while it is held.
    /// </summary>
    public static readonly AnimationClip Howl = new AnimationClip("Howl", length: 2.2f)
        .AddBasePose(armBendFactor: 0.4f)
        .SquashAndStretch((0, 1), (0.4f, 0.901f), (0.8f, 1.062f), (1.6f, 1.074f), (1.9f, 0.969f), (2.2f, 1))
        .Lean((0, 0), (0.4f, 14), (0.8f, -16), (1.6f, -18), (2.2f, 0))
        .Rotate("Head", (0, default), (0.4f, new(18, 0, 0)), (0.8f, new(-36, 0, 0)), (1, new(-37, 0, 3)),
            (1.2f, new(-36, 0, -3)), (1.4f, new(-37, 0, 3)), (1.6f, new(-36, 0, 0)), (2.2f, default))
        .TurnArms((0, default), (0.4f, new(0, -20, 0)), (0.8f, new(0, 30, 10)), (1.6f, new(0, 34, 14)),
            (2.2f, default))
        .Wag(degrees: 6, wagCount: 1);

    /// <summary>The first reaction when the player pats the Korvu.</summary>
    public static readonly AnimationClip PatEntry = new AnimationClip("Pat entry", length: 0.4f)
        .AddBasePose(armBendFactor: 0.6f)
        .SquashAndStretch((0, 1), (0.16f, 0.95f), (0.4f, 0.981f)).Nod((0, 0), (0.16f, -8), (0.4f, 8))
        .Wag(degrees: 20, wagCount: 1);

    /// <summary>
    /// Starts at the height of 0.981 and the head angle of 8 with which PatEntry ends, and uses the
    /// same bend factor. The head leans to one side at 0.3 and to the other at 0.9, and the body
    /// sinks a little each time, as if pressed by the hand.
    /// </summary>
    public static readonly AnimationClip Patted = new AnimationClip("Patted", length: 1.2f, loops: true)
        .AddBasePose(armBendFactor: 0.6f)
        .SquashAndStretch((0, 0.981f), (0.3f, 0.963f), (0.6f, 0.981f), (0.9f, 0.963f), (1.2f, 0.981f))
        .Rotate("Head", (0, new(8, 0, 0)), (0.3f, new(10, 5, 9)), (0.6f, new(8, 0, 0)),
            (0.9f, new(10, -5, -9)), (1.2f, new(8, 0, 0)))
        .TurnPair("Ear", (0, new(0, 0, -12)), (0.6f, new(0, 0, -18)), (1.2f, new(0, 0, -12)))
        .Wag(degrees: 30, wagCount: 4);

    /// <summary>
    /// The hips sink by 0.2 while the legs swing 78 degrees forwards, and both are needed for the
    /// seat. TurnPair mirrors the outward turn of the legs, so the left one gets (-78, 16, 0).
    /// These poses have one key each, and only breath, head, tail and eyes move.
    /// </summary>
    public static readonly AnimationClip Sitting = new AnimationClip("Sitting", length: 3.6f, loops: true)
        .AddBasePose(armBendFactor: 0.35f)
        .Move("Hips", (0, new(0, -0.2f, 0))).TurnPair("Leg", (0, new(-78, -16, 0)))
        .SquashAndStretch((0, 1), (1.8f, 1.012f), (3.6f, 1))
        .TurnArms((0, new(0, -8, -12)))
        .Rotate("Head", (0, default), (0.9f, new(2, 7, 5)), (2.7f, new(2, -7, -5)), (3.6f, default))
        .Wag(degrees: 14, wagCount: 2).Blink(1.1f, 3);

    /// <summary>
    /// Chest and head reach the full angles within about 0.05 seconds, hold them briefly, then
    /// swing past the middle. A lean of -16 rebounds to 5.6 in the chest and 6.4 in the head before
    /// both return to 0. The head runs about 0.01 seconds behind. The angles only affect these two
    /// bones, while squash, chest depth and the step back are the same for every direction.
    /// </summary>
    static AnimationClip Flinch(string name, float turn, float lean, float tilt) =>
        new AnimationClip(name, length: 0.6f).AddBasePose()
            .Rotate("Chest", (0, default), (0.05f, new(lean, turn, tilt)), (0.13f, new(lean, turn, tilt)),
            (0.3f, new(-lean * 0.35f, -turn * 0.3f, -tilt * 0.3f)), (0.6f, default))
            .Rotate("Head", (0, default), (0.06f, new(lean, turn, tilt)), (0.14f, new(lean, turn, tilt)),
            (0.32f, new(-lean * 0.4f, 0, 0)), (0.6f, default))
            .SquashAndStretch((0, 1), (0.05f, 0.92f), (0.13f, 0.92f), (0.24f, 1.03f), (0.6f, 1))
            .StretchChest((0, 1), (0.04f, 1.22f), (0.11f, 1.12f), (0.17f, 1))
            .MoveForwards((0, 0), (0.05f, -0.1f), (0.14f, -0.12f), (0.6f, 0)).Blink(0.4f).Wag(degrees: 4, wagCount: 1);
}
