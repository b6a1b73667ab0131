using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// The skeleton of all Korvu, and the body shapes to which clothes are fitted. A Korvu faces the positive z direction.
/// Its right side has positive x, and its feet are at y = 0.
/// </summary>
public static class Anatomy
{
    public static readonly Vector3 Shoulder = new(0.24f, 0.82f, 0), Elbow = new(0.49f, 0.67f, 0),
        Wrist = new(0.645f, 0.53f, 0.01f), Palm = new(0.705f, 0.475f, 0.03f);

    static readonly DistanceFunction AboveGround = static p => -p.Y;

    public static Rig Rig { get; } = new Rig()
        .Add("Hips", parentName: null, new(0, 0.42f, 0))
        .Add("Spine", "Hips", new(0, 0.56f, 0))
        .Add("Chest", "Spine", new(0, 0.76f, 0))
        .Add("Head", "Chest", new(0, 0.98f, 0))
        .AddPair("Ear", "Head", new(0.36f, 1.78f, -0.02f))
        .Add("Tuft", "Head", new(0, 1.72f, 0.4f))
        .AddPair("EarTip", "Ear", new(0.5f, 2.02f, -0.04f))
        // Hanging ears use these two bones instead of "Ear" and "EarTip", because animations that lower upright ears
        // must not move hanging ears.
        .AddPair("EarRoot", "Head", new(0.36f, 1.78f, -0.02f))
        .AddPair("EarFlop", "EarRoot", new(0.62f, 1.6f, 0))
        // A mood can hide the eyes, the brows and the mouth by shrinking "Eyes", "Brows" and "Lips". Animations do not
        // change these three bones, only their children, such as "Mouth", the child of "Lips".
        .Add("Eyes", "Head", new(0, 1.41f, 0.5f))
        .Add("Brows", "Head", new(0, 1.64f, 0.46f))
        .Add("Lips", "Head", new(0, 1.14f, 0.6f))
        .AddPair("Eye", "Eyes", new(0.25f, 1.41f, 0.5f))
        .AddPair("Pupil", "Eye", new(0.25f, 1.41f, 0.5f))
        .AddPair("Lid", "Eyes", new(0.25f, 1.41f, 0.5f))
        .AddPair("Brow", "Brows", new(0.25f, 1.64f, 0.46f))
        .Add("Mouth", "Lips", new(0, 1.14f, 0.6f))
        .Add("Tongue", "Mouth", new(0, 1.1f, 0.6f))
        .Add("Hat", "Head", new(0, 1.86f, 0))
        .Add("HatTip", "Hat", new(0, 2.2f, 0))
        .Add("HatTail", "Hat", new(0, 1.67f, -0.5f))
        .AddPair("Arm", "Chest", new(0.27f, 0.82f, 0))
        .AddPair("Forearm", "Arm", Elbow)
        .AddPair("Paw", "Forearm", Wrist)
        .AddPair("Leg", "Hips", new(0.17f, 0.38f, 0))
        .AddPair("Foot", "Leg", new(0.19f, 0.14f, 0.02f))
        .Add("Tail", "Hips", new(0, 0.42f, -0.28f))
        .Add("TailMid", "Tail", new(0, 0.58f, -0.46f))
        .Add("TailTip", "TailMid", new(0, 0.82f, -0.52f))
        // The knot and the loose ends of a belt.
        .Add("Knot", "Hips", new(0, 0.52f, 0.36f))
        .AddPair("Sash", "Knot", new(0.06f, 0.48f, 0.38f))
        .Add("Back", "Chest", new(0, 0.8f, -0.3f))
        .AddPair("Wing", "Back", new(0.1f, 0.82f, -0.34f));

    public static DistanceFunction Skull { get; } = Ellipsoid(new(0, 1.48f, 0), new(0.56f, 0.48f, 0.48f))
        .Or(Ellipsoid(new(0.25f, 1.28f, 0.06f), new(0.35f, 0.26f, 0.35f)).OnBothSides(), blendWidth: 0.2f);

    public static DistanceFunction Muzzle { get; } = Ellipsoid(new(0, 1.235f, 0.42f), new(0.24f, 0.18f, 0.22f))
        .Or(Ellipsoid(new(0, 1.36f, 0.42f), new(0.11f, 0.1f, 0.17f)), blendWidth: 0.08f);

    public static DistanceFunction Head { get; } = Skull.Or(Muzzle, blendWidth: 0.1f);

    public static DistanceFunction Belly { get; } = Ellipsoid(new(0, 0.5f, 0), new(0.35f, 0.25f, 0.31f));

    public static DistanceFunction Waist { get; } = Ellipsoid(new(0, 0.63f, 0), new(0.32f, 0.24f, 0.28f));

    public static DistanceFunction Chest { get; } = Ellipsoid(new(0, 0.82f, -0.01f), new(0.265f, 0.22f, 0.225f));

    public static DistanceFunction Trunk { get; } = Belly.Or(Waist, blendWidth: 0.15f).Or(Chest, blendWidth: 0.15f);

    public static DistanceFunction UpperArm { get; } = Capsule(Shoulder, Elbow, startRadius: 0.125f, endRadius: 0.112f);

    public static DistanceFunction TrunkWithUpperArms { get; } = Trunk.Or(UpperArm.OnBothSides(), blendWidth: 0.08f);

    public static DistanceFunction Forearm { get; } = Capsule(Elbow, Wrist, startRadius: 0.112f, endRadius: 0.1f);

    public static DistanceFunction Paw { get; } = Ellipsoid(Palm, new(0.14f, 0.145f, 0.145f))
        .Or(Toes(0.064f, Palm + new Vector3(-0.035f, -0.125f, 0.06f), Palm + new Vector3(0.065f, -0.105f, 0.07f),
            Palm + new Vector3(0.13f, -0.03f, 0.06f)), blendWidth: 0.035f);

    public static DistanceFunction Leg { get; } =
        Capsule(new(0.17f, 0.38f, 0), new(0.19f, 0.14f, 0.01f), startRadius: 0.17f, endRadius: 0.14f);

    public static DistanceFunction Foot { get; } = Ellipsoid(new(0.2f, 0.11f, 0.08f), new(0.16f, 0.115f, 0.21f))
        .Or(Toes(0.074f, new(0.1f, 0.075f, 0.25f), new(0.2f, 0.08f, 0.285f), new(0.3f, 0.075f, 0.25f)),
            blendWidth: 0.02f)
        .Within(AboveGround);

    /// <summary>The width of the transition between two bones. Clothes with this value bend like the body.</summary>
    public const float BoneTransitionWidth = 0.18f;

    /// <summary>Each part blends into the parts before it.</summary>
    public static (string Bone, DistanceFunction Shape, float BlendWidth)[] BodyParts { get; } =
    [
        ("Hips", Belly, 0),
        ("Spine", Waist, 0.15f),
        ("Chest", Chest, 0.15f),
        // The influence of the head ends just below the neck. Otherwise ties and shoulders would turn with the head.
        ("Head", p => Head(p) + MathF.Max(0, 1 - p.Y) * 0.5f, 0.06f),
        .. CreatePair("Arm", UpperArm, 0.08f),
        .. CreatePair("Forearm", Forearm, 0.06f),
        .. CreatePair("Paw", Paw, 0.05f),
        .. CreatePair("Leg", Leg, 0.08f),
        .. CreatePair("Foot", Foot, 0.06f),
    ];

    /// <summary>For sleeves. With <see cref="BoneTransitionWidth"/>, wide sleeves would fold into themselves.</summary>
    public static BoneWeights ArmWeights { get; } = CreateWeights(IsArmOrForearm, transitionWidth: 0.3f);

    public static BoneWeights WeightsWithoutArms { get; } =
        CreateWeights(bone => !IsArmOrForearm(bone) && !bone.EndsWith("Paw", StringComparison.Ordinal));

    /// <summary>Robes do not move with the legs, so that the legs stick out when the Korvu sits.</summary>
    public static BoneWeights RobeWeights { get; } =
        CreateWeights(static bone => bone is "Hips" or "Spine" or "Chest" or "Head");

    public static BoneWeights CapeWeights { get; } =
        CreateWeights(bone => !bone.EndsWith("Forearm", StringComparison.Ordinal)
            && !bone.EndsWith("Paw", StringComparison.Ordinal), transitionWidth: 0.45f);

    public static DistanceFunction BodyWithoutHead { get; } = BodyParts.Where(part => part.Bone != "Head")
        .Aggregate((DistanceFunction)(_ => 9),
            (body, part) => part.BlendWidth == 0 ? part.Shape : body.Or(part.Shape, part.BlendWidth));

    public static DistanceFunction Body { get; } = BodyWithoutHead.Or(Head);

    public static DistanceFunction OnFront(DistanceFunction shape) => shape.Within(p => 0.05f - p.Z);

    static DistanceFunction Toes(float radius, params ReadOnlySpan<Vector3> centers) =>
        Union([.. centers.ToArray().Select(center => Ball(center, radius))]);

    static BoneWeights CreateWeights(Func<string, bool> includesBone, float transitionWidth = BoneTransitionWidth) =>
        new(transitionWidth,
            [.. BodyParts.Where(part => includesBone(part.Bone)).Select(part => (part.Bone, part.Shape))]);

    static bool IsArmOrForearm(string bone) => bone.EndsWith("arm", StringComparison.OrdinalIgnoreCase);

    static (string, DistanceFunction, float)[] CreatePair(string bone, DistanceFunction shape, float blendWidth) =>
        [("Right" + bone, shape, blendWidth), ("Left" + bone, shape.MirroredInX(), blendWidth)];
}
