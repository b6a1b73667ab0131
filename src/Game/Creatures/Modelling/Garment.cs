/*
 * Builds a creature's clothes from distance functions, which are negative inside a shape, mostly
 * derived from the body in Anatomy. The building methods change the garment in place and return it
 * for chaining, and Build then lists the finished parts. Cloth and sleeves are two sculptures
 * because they follow different bone weights: Add fills the first, AddToArms the second. Paint
 * colours the sleeves only if some were added before, so call it after Sleeves.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;

namespace Korvu.Game.Creatures.Modelling;

public sealed class Garment(string name, float meshCellSize = 0.028f)
{
    const float HemRounding = 0.035f;

    // A sculpture with BoneWeights ignores the bone names of its shapes.
    const string IgnoredBoneName = "";

    readonly Sculpture sleeves = new Sculpture(name + " sleeves", meshCellSize)
    {
        BoneWeights = Anatomy.ArmWeights, ShadowedBy = Anatomy.Body,
    }.HideOutlineWherePartsTouch();
    readonly List<IModelPart> separatePieces = [];
    /// <summary>
    /// Set by AddToArms. Until then Paint and Build leave the sleeve sculpture out, so a sleeveless
    /// garment yields no empty part.
    /// </summary>
    bool hasSleeves;

    /// <summary>Everything except the sleeves and the separate pieces.</summary>
    public Sculpture Cloth { get; } = new Sculpture(name, meshCellSize)
    {
        BoneWeights = Anatomy.WeightsWithoutArms, ShadowedBy = Anatomy.Body,
    }.HideOutlineWherePartsTouch();

    // The cloth is wide below the arms, because the body stretches there when an arm is raised.
    public Garment Vest(Color color, float hemY = 0.3f, float thickness = 0.045f) =>
        Add(color, Anatomy.Trunk.Or(Ellipsoid(new(0.3f, 0.67f, 0), new(0.11f, 0.15f, 0.14f)).OnBothSides(), 0.06f)
            .GrownBy(thickness)
            .Or(Ball(Anatomy.Shoulder, 0.165f).OnBothSides())
            .Within(p => hemY - p.Y, HemRounding).Within(p => p.Y - 0.96f));

    /// <summary>
    /// With armFraction 1 the sleeve ends at the wrist, with 0.5 halfway there. By default the
    /// capsule narrows from 0.155 + 0.045 = 0.2 at the shoulder to 0.12 + 0.045 + 0.015 = 0.18 at
    /// the end.
    /// </summary>
    public Garment Sleeves(Color color, float armFraction = 1, float thickness = 0.045f, float flare = 0.015f)
    {
        var (shoulder, wrist) = (Anatomy.Shoulder, Anatomy.Wrist);
        var end = Vector3.Lerp(shoulder, wrist, armFraction);
        // The half-space cuts off what lies beyond the end, at a right angle to the arm. Its
        // direction comes from the whole arm, so it stays defined even when armFraction is 0 and
        // the end equals the shoulder.
        return AddToArms(color, Capsule(shoulder, end, 0.155f + thickness, 0.12f + thickness + flare)
            .Or(Anatomy.UpperArm.Or(Anatomy.Forearm, 0.06f).GrownBy(thickness))
            .Within(HalfSpace(end, wrist - shoulder), HemRounding).OnBothSides());
    }

    public Garment AddToArms(Color color, DistanceFunction piece)
    {
        hasSleeves = true;
        sleeves.Add(IgnoredBoneName, color, piece);
        return this;
    }

    /// <summary>
    /// The two limits keep heights between hemY and 0.56. The flare is added only to the lower
    /// radius of the capsule, so the legs widen towards the hem.
    /// </summary>
    public Garment Trousers(Color color, float hemY = 0.19f, float thickness = 0.045f, float flare = 0) =>
        Add(color, Anatomy.Trunk.Or(Anatomy.Leg.OnBothSides(), 0.1f).GrownBy(thickness)
            .Or(Capsule(new(0.17f, 0.38f, 0.01f), new(0.19f, hemY, 0.02f),
                0.17f + thickness, 0.17f + thickness + flare).OnBothSides(), 0.04f)
            .Within(p => hemY - p.Y, HemRounding).Within(p => p.Y - 0.56f), 0.03f);

    /// <summary>
    /// hemY must lie below waistY. A hem at 0.3 and a waist at 0.6 give a centre at 0.45 and a half
    /// height of 0.15.
    /// </summary>
    public Garment Skirt(Color color, float hemY, float bottomRadius, float waistY = 0.6f) =>
        Add(color, Cylinder(new(0, (waistY + hemY) / 2, 0), bottomRadius, 0.3f, (waistY - hemY) / 2, 0.03f)
            .Stretched(default, new(1, 1, 0.92f)), 0.04f);

    public Garment Band(Color color, float y, float halfHeight = 0.045f, float thickness = 0.065f) =>
        Add(color, Anatomy.Trunk.GrownBy(thickness).Within(p => MathF.Abs(p.Y - y) - halfHeight, HemRounding), 0.01f);

    /// <summary>
    /// Taking the absolute value of X first mirrors the strap: each side keeps |X| from 0.106 to
    /// 0.174.
    /// </summary>
    public Garment ShoulderStraps(Color color, float bottom, float thickness) =>
        Add(color, Anatomy.TrunkWithUpperArms.GrownBy(thickness)
            .Within(p => MathF.Abs(MathF.Abs(p.X) - 0.14f) - 0.034f).Within(p => bottom - p.Y).Within(p => p.Y - 1));

    public Garment Belt(Color color)
    {
        // Covers heights 0.47 to 0.57 and so hides the upper edge of Trousers at 0.56.
        Band(color, y: 0.52f, halfHeight: 0.05f);
        // This sculpture sets no BoneWeights, so unlike in Cloth the bone names matter here.
        separatePieces.Add(new Sculpture("Knot", 0.017f) { BoneTransitionWidth = 0.08f }
            .Add("Knot", color, Box(new(0, 0.52f, 0.4f), new(0.062f, 0.058f, 0.045f), 0.035f))
            .Add("RightSash", color, Strip(new(0.02f, 0.5f, 0.4f), new(0.15f, 0.24f, 0.4f), 0.03f, 0.062f), 0.015f)
            .Add("LeftSash", color,
                Strip(new(-0.02f, 0.5f, 0.405f), new(-0.13f, 0.2f, 0.41f), 0.03f, 0.058f), 0.015f));
        return this;
    }

    /// <param name="color">The colour of the fur or shirt that is visible above the neckline.</param>
    public Garment NeckOpening(Color color, float bottom = 0.62f, float halfWidth = 0.17f) =>
        Paint(color, Anatomy.OnFront(Flat.Polygon(new(-halfWidth, 1.05f), new(halfWidth, 1.05f), new(0, bottom))));

    /// <summary>
    /// With the default bottom the strips cross in the middle at a height of about 0.62, where
    /// NeckOpening ends by default.
    /// </summary>
    public Garment Lapels(Color color, float width = 0.07f, float bottom = 0.56f) =>
        Paint(color, Anatomy.OnFront(Flat.Line(width, width, new(0.2f, 1), new(-0.03f, bottom))
            .Or(Flat.Line(width, width, new(-0.2f, 1), new(0.03f, bottom)))));

    public Garment Buttons(Color color, float x, params float[] heights)
    {
        foreach (var y in heights)
            Paint(color, Anatomy.OnFront(Flat.Circle(x, y, 0.026f)));
        return this;
    }

    public Garment Collar(Color color, float y = 0.95f, float radius = 0.22f, float tubeRadius = 0.07f) =>
        Add(color, Ring(new(0, y, 0), radius, tubeRadius), 0.02f);

    public Garment Add(Color color, DistanceFunction piece, float blend = 0)
    {
        Cloth.Add(IgnoredBoneName, color, piece, blend);
        return this;
    }

    public Garment Paint(Color color, DistanceFunction region)
    {
        Cloth.Paint(color, region);
        // The slightly grown trunk is cut out of the region, so sleeves keep their own colour
        // where they run into the body.
        if (hasSleeves)
            sleeves.Paint(color, region.Without(Anatomy.Trunk.GrownBy(0.02f)));
        return this;
    }

    public Garment AddSeparatePiece(IModelPart piece)
    {
        separatePieces.Add(piece);
        return this;
    }

    /// <summary>
    /// Returns the garment's own sculptures, not copies, so later calls on the garment still change
    /// them.
    /// </summary>
    public IModelPart[] Build() => hasSleeves ? [Cloth, sleeves, .. separatePieces] : [Cloth, .. separatePieces];
}
