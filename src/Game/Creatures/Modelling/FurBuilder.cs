/*
 * Assembles one sculpture step by step. The constructor adds the body parts in the coat colour,
 * the chained methods add ears, tufts and tails or paint regions, and Build adds the finishing
 * details and returns the sculpture. All of them change the same Body, and later paint covers
 * earlier paint, so the order of the calls decides which marking is visible. Shapes are described
 * on the right, at positive x, and mirrored where both sides need them.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Builds the body of a Korvu with its fur, ears and tail.</summary>
public sealed class FurBuilder
{
    static readonly Color NoseColor = Color.Parse("#33202F"), BlushColor = Color.Parse("#FF5C73"),
        PawPadColor = Color.Parse("#F59AA4");

    readonly Color coatColor;

    public FurBuilder(string name, Color coatColor, float meshCellSize = 0.032f)
    {
        this.coatColor = coatColor;
        // Front paws and toes are left out of the hiding, so they keep their outlines where they
        // touch other parts.
        Body = new Sculpture(name, meshCellSize) { BoneTransitionWidth = Anatomy.BoneTransitionWidth }
            .HideOutlineWherePartsTouch(within: Everywhere.Without(FrontPawsAndToes));
        foreach (var (bone, shape, blend) in Anatomy.BodyParts)
            Body.Add(bone, coatColor, shape, blend);
    }

    public Sculpture Body { get; }

    public FurBuilder LightMuzzleAndBelly(Color color)
    {
        Body.Paint(color, Anatomy.OnFront(Flat.Oval(0, 1.16f, 0.74f, 0.42f)));
        Body.Paint(color, Anatomy.OnFront(Flat.Oval(0, 0.52f, 0.46f, 0.62f)));
        return this;
    }

    public FurBuilder Socks(Color color)
    {
        // Negative beyond the wrist, on either side. Above 0.8 the limit moves outwards by 9 per
        // unit of height, so at 0.9 it is already 0.9 further out and the head and ears stay
        // unpainted.
        Body.Paint(color, p => Anatomy.Wrist.X - 0.025f - MathF.Abs(p.X) + MathF.Max(0, p.Y - 0.8f) * 9);
        Body.Paint(color, p => p.Y - 0.13f);
        return this;
    }

    /// <summary>On dark fur, closed eyes and brows are only visible with these patches.</summary>
    public FurBuilder LightEyePatches(Color color) =>
        Paint(color, Anatomy.OnFront(Flat.Oval(0.25f, 1.47f, 0.4f, 0.54f, counterclockwiseDegrees: 12).OnBothSides()));

    public FurBuilder BrowDots(Color color) =>
        Paint(color, Anatomy.OnFront(Flat.Oval(0.2f, 1.66f, 0.15f, 0.1f, counterclockwiseDegrees: 15).OnBothSides()));

    public FurBuilder Paint(Color color, DistanceFunction region)
    {
        Body.Paint(color, region);
        return this;
    }

    /// <summary>
    /// Here the colour depends on the position, which allows gradients.
    /// </summary>
    public FurBuilder Paint(Func<Vector3, Color> color, DistanceFunction region)
    {
        Body.Paint(color, region);
        return this;
    }

    /// <summary>
    /// The width is the ear's radius at the root before flattening, not its full width; at the top
    /// the radius is 0.06. The top lies outwardLean to the side of the root and height above it.
    /// </summary>
    public FurBuilder PointedEars(
        float height, float width, float outwardLean, Color insideColor, Color? tipColor = null)
    {
        Vector3 root = new(0.34f, 1.76f, -0.02f), top = root + new Vector3(outwardLean, height, -0.02f);
        var ear = Ear(root, top, width);
        // The lower and the upper half of an ear overlap, so that there is no visible seam.
        AddEars("Ear", ear.Within(HalfSpace(Vector3.Lerp(root, top, 0.65f), top - root)));
        // The bone "Ear" carries the lowest 65% of the ear and "EarTip" everything above 35%, so
        // they share the stretch between.
        AddPair("EarTip", coatColor,
            ear.Without(HalfSpace(Vector3.Lerp(root, top, 0.35f), top - root)), blendWidth: 0);
        // A half-space has no end, so the colour is also limited to heights above 1.7, where the
        // ears are.
        if (tipColor is { } color)
            Body.Paint(color, HalfSpace(Vector3.Lerp(root, top, 0.6f), root - top)
                .Within(p => 1.7f - p.Y).OnBothSides());
        // A smaller ear, 62% as wide and 82% as long, is moved forward and used only as a region
        // for paint. It therefore colours the front of the ear and leaves a border of fur.
        Body.Paint(insideColor, Ear(root + new Vector3(0, 0.03f, 0), Vector3.Lerp(root, top, 0.82f), width * 0.62f)
            .MovedBy(new(0, 0, 0.07f)).OnBothSides());
        return this;
    }

    public FurBuilder HangingEars(float length, float width, Color color)
    {
        // The ear ends at 1.62 - length, so a length of 0.34 reaches down to 1.28. Both pieces
        // have the radius width * 0.55 at the bend, where they meet.
        Vector3 root = new(0.4f, 1.74f, 0), bend = new(0.57f, 1.63f, 0.02f), end = new(0.68f, 1.62f - length, 0.05f);
        AddPair("EarRoot", color,
            Capsule(root, bend, width * 0.38f, width * 0.55f).Stretched(root, new(1, 1, 0.8f)), blendWidth: 0.1f);
        AddPair("EarFlop", color, Capsule(bend, end, width * 0.55f, width * 1.05f), blendWidth: 0.1f);
        return this;
    }

    public FurBuilder RoundEars(float size, Color insideColor)
    {
        Vector3 center = new(0.42f, 1.86f, -0.02f);
        AddEars("Ear", Ellipsoid(center, new(size, size, size * 0.55f)));
        Body.Paint(insideColor, Ellipsoid(center + new Vector3(0.01f, 0.01f, size * 0.5f),
            new(size * 0.62f, size * 0.62f, size * 0.5f)).OnBothSides());
        return this;
    }

    /// <param name="path">Three or four points, from the root to the tip.</param>
    public FurBuilder Tail(
        Color tipColor, float rootRadius, float middleRadius, float tipRadius, params Vector3[] path)
    {
        // Neighbouring pieces share a point and a radius, which keeps the tail continuous. With
        // three points the tip is a ball around the last one; with four it is a capsule that
        // narrows to half its radius. Fewer than three points throw an exception, and points after
        // the fourth are ignored.
        AddTail("Tail", coatColor, Capsule(path[0], path[1], rootRadius, middleRadius));
        AddTail("TailMid", coatColor, Capsule(path[1], path[2], middleRadius, tipRadius));
        AddTail("TailTip", tipColor,
            path.Length == 3 ? Ball(path[2], tipRadius) : Capsule(path[2], path[3], tipRadius, tipRadius * 0.5f));
        return this;
    }

    /// <summary>
    /// The size scales the radii but not the path. The last point lies lower and further forward
    /// than the one before, which makes the curl.
    /// </summary>
    public FurBuilder CurledTail(Color tipColor, float size = 1) =>
        Tail(tipColor, 0.07f * size, 0.1f * size, 0.11f * size, new(0, 0.42f, -0.28f), new(0, 0.62f, -0.5f),
            new(0, 0.84f, -0.5f), new(0, 0.77f, -0.4f));

    public FurBuilder PlumeTail(Color tipColor, float size = 1) =>
        Tail(tipColor, 0.07f * size, 0.13f * size, 0.16f * size, new(0, 0.42f, -0.28f),
            new(0, 0.55f, -0.52f), new(0, 0.84f, -0.64f), new(0, 1.08f, -0.56f));

    public FurBuilder ThinTail(Color tipColor) =>
        Tail(tipColor, 0.055f, 0.05f, 0.045f, new(0, 0.42f, -0.28f), new(0, 0.56f, -0.5f),
            new(0, 0.84f, -0.56f), new(0, 1, -0.48f));

    /// <summary>
    /// The size changes only how far the tufts reach sideways: at 1.2 the upper one ends at x =
    /// 0.46 + 0.288 = 0.748.
    /// </summary>
    public FurBuilder CheekTufts(Color color, float size = 1)
    {
        AddPair("Head", color,
            Capsule(new(0.46f, 1.26f, 0.05f), new(0.46f + 0.24f * size, 1.3f, 0), 0.13f, 0.03f), blendWidth: 0.05f);
        AddPair("Head", color,
            Capsule(new(0.42f, 1.16f, 0.05f), new(0.42f + 0.2f * size, 1.1f, 0), 0.12f, 0.03f), blendWidth: 0.05f);
        return this;
    }

    /// <summary>
    /// Call this once, after all other steps: each call adds another nose and blush to the same
    /// sculpture.
    /// </summary>
    public Sculpture Build()
    {
        // The paw pads, the blush and the nose come last, so that no marking covers them.
        var palm = Anatomy.Palm;
        Body.Paint(Color.Lerp(coatColor, PawPadColor, 0.75f),
            Union(Ellipsoid(palm + new Vector3(0.01f, 0.01f, 0.15f), new(0.065f, 0.055f, 0.06f)),
                Ellipsoid(new(0.2f, 0, 0.06f), new(0.09f, 0.03f, 0.1f))).OnBothSides());
        // The blush fades in from the oval's edge: 0.05 inside it, the strength is 0.62 * 0.7,
        // about 0.43. The flat oval reaches through the whole head, so points with negative z get
        // none.
        Body.Tint(BlushColor, p => p.Z < 0 ? 0 : 0.62f * Math.Clamp(-BlushArea(p) * 14, 0, 1));
        Body.Add("Head", NoseColor, Ellipsoid(new(0, 1.35f, 0.6f), new(0.09f, 0.062f, 0.065f)));
        return Body;
    }

    /// <summary>
    /// Adds the shape and its mirror image. If the rig has a "Right" version of the bone, each side
    /// gets its own bone; otherwise both copies share the one named. The shape must be that of the
    /// right side.
    /// </summary>
    public void AddPair(string bone, Color color, DistanceFunction shape, float blendWidth)
    {
        var hasBonePair = Anatomy.Rig.BoneNames.Contains("Right" + bone);
        Body.Add(hasBonePair ? "Right" + bone : bone, color, shape, blendWidth);
        Body.Add(hasBonePair ? "Left" + bone : bone, color, shape.MirroredInX(), blendWidth);
    }

    /// <summary>
    /// Balls around both palms, joined with the space that is below 0.2 and also in front of z =
    /// 0.2.
    /// </summary>
    static readonly DistanceFunction FrontPawsAndToes =
        Union(Ball(Anatomy.Palm, 0.22f).OnBothSides(), static p => MathF.Max(p.Y - 0.2f, 0.2f - p.Z));

    static readonly DistanceFunction BlushArea =
        Flat.Oval(0.43f, 1.235f, 0.2f, 0.13f, counterclockwiseDegrees: -8).OnBothSides();

    /// <summary>
    /// Flattens the depth to 55%, measured from the root so that the root stays in place.
    /// </summary>
    static DistanceFunction Ear(Vector3 root, Vector3 top, float width) =>
        Capsule(root, top, width, 0.06f).Stretched(root, new(1, 1, 0.55f));

    void AddEars(string bone, DistanceFunction ear) => AddPair(bone, coatColor, ear, blendWidth: 0.03f);

    void AddTail(string bone, Color color, DistanceFunction piece) => Body.Add(bone, color, piece, blendWidth: 0.05f);
}
