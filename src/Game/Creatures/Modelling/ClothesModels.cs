/*
 * Builds the outfits of the Korvu. A caller picks a factory by name; the factory creates a
 * Garment, chains calls that add cloth, sleeves, trims and paint, and ends with Build, which
 * returns the model parts. Much of the cloth is an Anatomy shape grown outwards, so the growth
 * decides which layer covers which. Pieces such as a bow tie or scarf tails are sculptures of
 * their own, handed over with AddSeparatePiece. Paint areas are distance functions that colour the
 * cloth where they are negative.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;
using static Korvu.Game.Creatures.Modelling.Anatomy;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// Flat shapes have no depth, so OnFront limits them to z above 0.05. Boxes used as paint or
/// cutters get a half depth of 9, far more than the body, so that OnFront alone decides how deep
/// they reach.
/// </summary>
public static class ClothesModels
{
    /// <summary>
    /// Gold and DarkPurple differ slightly from the colours of the same name in AccessoryModels, so
    /// sharing one set would change how models look.
    /// </summary>
    static readonly Color Linen = Parse("#FBF8F1"), DarkPurple = Parse("#39324F"),
        Gold = Parse("#F5BE3B"), Red = Parse("#E0434B");

    /// <summary>
    /// Each key is also the name given to its Garment, so rename both together. A factory makes a
    /// new Garment on every call.
    /// </summary>
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Gi"] = () => new Garment("Gi").Vest(Linen, hemY: 0.3f).Trousers(Linen)
            .Skirt(Linen, hemY: 0.34f, bottomRadius: 0.41f, waistY: 0.54f)
            .Sleeves(Linen, armFraction: 0.86f, flare: 0.05f)
            .NeckOpening(Parse("#E9D9C6"), bottom: 0.68f, halfWidth: 0.15f).Lapels(Parse("#CBD8EA"), width: 0.055f)
            .Belt(Parse("#2F6FD0")).Build(),

        ["Apron"] = () => new Garment("Apron")
            .Add(Parse("#FFF4E0"), Anatomy.Trunk.GrownBy(0.04f).Or(Anatomy.Belly.GrownBy(0.05f))
                .Within(OnFront(Flat.Polygon(
                    new(-0.16f, 0.9f), new(0.16f, 0.9f), new(0.19f, 0.66f), new(0.36f, 0.58f), new(0.33f, 0.22f),
                    new(-0.33f, 0.22f), new(-0.36f, 0.58f), new(-0.19f, 0.66f)))))
            .Band(Parse("#E8574F"), y: 0.58f, halfHeight: 0.03f, thickness: 0.045f)
            .ShoulderStraps(Parse("#E8574F"), bottom: 0.84f, thickness: 0.035f)
            .Paint(Parse("#E8574F"), OnFront(Flat.Heart(0, 0.76f, 0.15f)))
            .Paint(Parse("#F6B8A8"), OnFront(Box(new(0, 0.42f, 0), halfSize: new(0.15f, 0.075f, 9), rounding: 0.03f)))
            .Build(),

        ["Hoodie"] = () =>
        {
            Color teal = Parse("#2FA79B"), darkTeal = Parse("#1E7F7C");
            // The hem band covers y = 0.345 to 0.415 and so hides the hem at 0.36. Its thickness
            // of 0.07 lifts it above the vest, which has 0.06.
            return new Garment("Hoodie").Vest(teal, hemY: 0.36f, thickness: 0.06f).Sleeves(teal, 0.98f, 0.045f)
                .Band(darkTeal, 0.38f, 0.035f, 0.07f)
                .Add(teal, Ellipsoid(new(0, 0.92f, -0.24f), new(0.27f, 0.17f, 0.17f)), blend: 0.06f)
                .Collar(darkTeal, y: 0.93f, radius: 0.2f, tubeRadius: 0.075f)
                .Paint(darkTeal,
                    OnFront(Flat.Polygon(new(-0.13f, 0.58f), new(0.13f, 0.58f), new(0.2f, 0.43f), new(-0.2f, 0.43f))))
                .Paint(Linen, OnFront(Flat.Line(0.032f, 0.032f, new(0.07f, 0.93f), new(0.08f, 0.72f)).OnBothSides()))
                .Build();
        },

        ["Tracksuit"] = () =>
        {
            Color brightRed = Parse("#DE3B40");
            // The first Linen paint is a side stripe 0.07 wide that runs along the trunk, arms and
            // legs. Adding 1 where |x| is below 0.22 keeps it off the middle: at z = 0.02, x = 0.3
            // gives -0.015 and is painted, while x = 0.1 gives 0.985 and is not.
            return new Garment("Tracksuit").Vest(brightRed, 0.33f, 0.045f).Sleeves(brightRed, 1)
                .Trousers(brightRed, 0.14f).Collar(Linen, 0.94f, 0.2f, 0.055f)
                .Paint(Linen, p => MathF.Abs(p.Z) - 0.035f + (MathF.Abs(p.X) < 0.22f ? 1 : 0))
                .Paint(Linen, OnFront(Flat.Line(0.04f, 0.04f, new(0, 1), new(0, 0.34f))))
                .Band(Parse("#9E2436"), 0.36f, 0.03f, 0.05f)
                .Paint(Gold, OnFront(Flat.Circle(0.15f, 0.75f, 0.045f))).Build();
        },

        ["Overalls"] = () =>
        {
            Color denim = Parse("#3F74C6"), yellow = Parse("#FFD25A");
            // The layers depend on thickness: the shirt has 0.025, while the bib is the trunk
            // grown by 0.05 and therefore lies on top. The gold buttons sit in the bib's upper
            // corners.
            return new Garment("Overalls").Vest(yellow, 0.5f, 0.025f).Sleeves(yellow, 0.55f, 0.03f)
                .Trousers(denim, 0.16f, 0.045f)
                .Add(denim, Anatomy.Trunk.GrownBy(0.05f)
                    .Within(OnFront(Box(new(0, 0.65f, 0), new(0.17f, 0.14f, 9), 0.04f))))
                .ShoulderStraps(denim, 0.56f, 0.045f)
                .Paint(Parse("#2B559C"), OnFront(Box(new(0, 0.65f, 0), new(0.085f, 0.06f, 9), 0.02f)))
                .Paint(Gold, OnFront(Flat.Circle(0.14f, 0.76f, 0.032f).OnBothSides())).Build();
        },

        ["Bathrobe"] = () =>
        {
            Color pink = Parse("#F59DB4"), palePink = Parse("#FFE3E8");
            // The nested initialiser sets the weights on the Cloth that the Garment already has
            // and does not replace it. The painted line carries the front edge on below the
            // lapels, down to y = 0.1.
            return new Garment("Bathrobe") { Cloth = { BoneWeights = Anatomy.RobeWeights } }
                .Vest(pink, 0.3f, 0.06f).Skirt(pink, 0.17f, 0.46f).Sleeves(pink, 0.92f, 0.05f, 0.05f)
                .NeckOpening(palePink, 0.6f, 0.14f).Collar(palePink, 0.92f, 0.2f, 0.085f).Lapels(palePink, 0.1f, 0.58f)
                .Paint(palePink, OnFront(Flat.Line(0.035f, 0.035f, new(0.02f, 0.5f), new(0.05f, 0.1f))))
                .Belt(palePink).Build();
        },

        ["SailorSuit"] = () =>
        {
            Color navy = Parse("#2D4F9E");
            // The collar is grown by 0.065 to lie over the vest of 0.045, and it includes the
            // upper arms so that it spreads over the shoulders. Its Linen stripe is 0.022 wide and
            // follows the edge 0.035 further in: at x = 0.265 the collar function gives -0.035,
            // the middle of the stripe.
            return new Garment("SailorSuit").Vest(Linen, 0.36f, 0.045f).Sleeves(Linen, 0.7f, 0.04f, 0.02f)
                .Skirt(navy, 0.26f, 0.43f, 0.5f)
                .Add(navy, Anatomy.TrunkWithUpperArms.GrownBy(0.065f).Within(SailorCollar).Within(p => p.Y - 0.97f))
                .Paint(Linen, p => MathF.Abs(SailorCollar(p) + 0.035f) - 0.011f)
                .AddSeparatePiece(new Sculpture("Neckerchief", 0.021f)
                    .Add("Chest", Red, Ellipsoid(new(0, 0.73f, 0.32f), new(0.05f, 0.045f, 0.04f)))
                    .Add("Chest", Red, Strip(new(0.02f, 0.72f, 0.33f), new(0.1f, 0.55f, 0.37f), 0.02f, 0.062f)
                        .OnBothSides(), 0.02f)).Build();
        },

        ["LabCoat"] = () => new Garment("LabCoat") { Cloth = { BoneWeights = Anatomy.RobeWeights } }
            .Vest(Linen, 0.3f, 0.05f).Skirt(Linen, 0.19f, 0.44f).Sleeves(Linen, 0.98f, 0.035f)
            .NeckOpening(Parse("#67C9B8"), 0.46f, 0.17f)
            .Paint(Parse("#3B6E8F"),
                OnFront(Flat.Polygon(new(-0.03f, 0.96f), new(0.03f, 0.96f), new(0.045f, 0.68f), new(0, 0.61f),
                    new(-0.045f, 0.68f))))
            .Lapels(Parse("#D5DEEA"), 0.06f, 0.46f)
            .Paint(Parse("#B9C6D8"), OnFront(Flat.Line(0.024f, 0.024f, new(0, 0.47f), new(0, 0.1f))))
            .Paint(Parse("#D5DEEA"), OnFront(Box(new(-0.2f, 0.42f, 0), new(0.07f, 0.06f, 9), 0.015f)))
            .Paint(Parse("#F2703F"), OnFront(Flat.Line(0.032f, 0.032f, new(-0.22f, 0.5f), new(-0.22f, 0.43f))))
            .Paint(Parse("#4B8FE0"), OnFront(Flat.Line(0.032f, 0.032f, new(-0.17f, 0.5f), new(-0.17f, 0.43f)))).Build(),

        ["Tuxedo"] = () => new Garment("Tuxedo")
            .Vest(DarkPurple, 0.32f, 0.045f).Sleeves(DarkPurple, 0.94f).Trousers(DarkPurple, 0.15f)
            .AddToArms(Linen, Capsule(Anatomy.Elbow, Anatomy.Wrist, 0.15f)
                .Within(HalfSpace(Anatomy.Wrist, Anatomy.Wrist - Anatomy.Shoulder))
            .Within(HalfSpace(Vector3.Lerp(Anatomy.Shoulder, Anatomy.Wrist, 0.91f), Anatomy.Shoulder - Anatomy.Wrist))
            .OnBothSides())
            .NeckOpening(Linen, 0.44f, 0.19f).Lapels(Parse("#5C5078"), 0.055f, 0.44f)
            .Buttons(DarkPurple, 0, 0.72f, 0.6f)
            .Collar(Linen, 0.94f, 0.2f, 0.055f)
            .AddSeparatePiece(BowTie(Red)).Build(),

        ["BusinessSuit"] = () =>
        {
            Color grey = Parse("#6C7FA6");
            // The tie must stay inside the neck opening, so its tip at y = 0.51 ends just above
            // the opening's bottom at 0.5. The buttons follow below, at 0.43 and 0.34.
            return new Garment("BusinessSuit").Vest(grey, 0.27f, 0.05f).Sleeves(grey, 0.96f)
                .Trousers(Parse("#566789"), 0.15f)
                .NeckOpening(Linen, 0.5f, 0.18f).Lapels(Parse("#4C5B7C"), 0.06f, 0.5f)
                .Collar(Linen, 0.94f, 0.2f, 0.055f)
                .Paint(Parse("#F29B38"),
                    OnFront(Flat.Polygon(new(-0.035f, 0.97f), new(0.035f, 0.97f), new(0.025f, 0.88f), new(0.065f, 0.6f),
                        new(0, 0.51f), new(-0.065f, 0.6f), new(-0.025f, 0.88f))))
                .Buttons(Parse("#2F3B58"), 0, 0.43f, 0.34f)
                .Paint(Linen, OnFront(Flat.Polygon(new(-0.24f, 0.76f), new(-0.16f, 0.76f), new(-0.2f, 0.83f)))).Build();
        },

        ["Poncho"] = () =>
        {
            Color orange = Parse("#E3873D");
            // The grown body covers the shoulders above y = 0.62, and a cone from y = 0.42 to
            // 0.96, narrowed in depth, forms the hanging cloth. Zigzag adds 0 to 0.06 to the
            // height of each band, so the middle of the lowest one swings between y = 0.5 and
            // 0.56.
            return new Garment("Poncho") { Cloth = { BoneWeights = Anatomy.CapeWeights } }
                .Add(orange, Anatomy.BodyWithoutHead.GrownBy(0.06f).Within(p => 0.62f - p.Y))
                .Add(orange, Cylinder(new(0, 0.69f, 0), 0.6f, 0.2f, 0.27f, 0.04f)
                    .Stretched(default, new(1, 1, 0.78f)), 0.08f)
                .Paint(Parse("#5E2B4C"), p => p.Y - 0.45f)
                .Paint(Parse("#7B3B5E"), p => MathF.Abs(p.Y - 0.5f - Zigzag(p)) - 0.045f)
                .Paint(Parse("#FFE4A8"), p => MathF.Abs(p.Y - 0.64f - Zigzag(p)) - 0.025f)
                .Paint(Parse("#3AA79B"), p => MathF.Abs(p.Y - 0.75f - Zigzag(p)) - 0.03f)
                .Collar(Parse("#7B3B5E"), 0.93f, 0.2f, 0.06f).Build();
        },

        ["ShinobiSuit"] = () =>
        {
            Color darkBlue = Parse("#434A78");
            // The stripe pattern has no limit that confines it to the forearms, so it must stay
            // before the vest, sleeves and trousers. The forearm runs outwards and down, so |x| -
            // y grows along it and the stripes cross it, alike on both sides. The scarf tails use
            // a transition of 0.25 instead of the body's 0.18 and so bend more softly.
            return new Garment("ShinobiSuit").AddToArms(Parse("#C9CDE6"), Anatomy.Forearm.GrownBy(0.025f).OnBothSides())
                .Paint(Parse("#8E95BF"), p => MathF.Abs(MathF.Sin((MathF.Abs(p.X) - p.Y) * 42)) * 0.02f - 0.007f)
                .Vest(darkBlue, 0.3f).Sleeves(darkBlue, 0.62f, 0.045f, 0.03f).Trousers(darkBlue, 0.24f, 0.05f, 0.02f)
                .Lapels(Parse("#2C3157"), 0.07f).Belt(Red).Collar(Red, 0.94f, 0.22f, 0.09f)
                .AddSeparatePiece(new Sculpture("ScarfTails", 0.025f) { BoneTransitionWidth = 0.25f }
                    .Add("Back", Red, Strip(new(0.08f, 0.94f, -0.27f), new(0.42f, 0.6f, -0.7f), 0.05f, 0.11f))
                    .Add("Back", Red, Strip(new(0, 0.94f, -0.27f), new(0.12f, 0.44f, -0.6f), 0.05f, 0.1f), 0.02f))
                    .Build();
        },

        ["SamuraiArmor"] = () =>
        {
            Color darkRed = Parse("#C9343F"), darkPlum = Parse("#3B2A45");
            // The gold lines repeat every pi / 25 = 0.126 in height, at about y = 0.52, 0.65, 0.77
            // and 0.9. The limit on |x| keeps them off the arms, and the band around y = 0.5
            // covers the lowest. The hip plates turn about points near their upper edge, with
            // opposite angles at front and back so that both flare outwards. The shoulder plates
            // go to the arms so that they move with them.
            return new Garment("SamuraiArmor").Vest(darkRed, 0.5f, 0.06f)
                .Paint(Gold, p => p.Y > 0.5f && MathF.Abs(p.X) < 0.34f
                    ? MathF.Abs(MathF.Sin((p.Y - 0.02f) * 25)) * 0.04f - 0.011f : 1)
                .Sleeves(darkPlum, 0.95f, 0.02f).Trousers(darkPlum, 0.18f, 0.035f)
                .Add(darkRed, Box(new(0.2f, 0.36f, 0.28f), new(0.13f, 0.14f, 0.045f), 0.03f)
                    .Turned(new(0.2f, 0.48f, 0.28f), x: -14, y: 28)
                .OnBothSides())
                .Add(darkRed, Box(new(0.2f, 0.36f, -0.26f), new(0.13f, 0.14f, 0.045f), 0.03f)
                    .Turned(new(0.2f, 0.48f, -0.26f), x: 14, y: -28)
                .OnBothSides())
                .AddToArms(darkRed, Box(new(0.46f, 0.78f, 0), new(0.05f, 0.17f, 0.17f), 0.04f)
                    .Turned(new(0.42f, 0.9f, 0), z: 32).OnBothSides())
                .Paint(Gold, p => MathF.Abs(p.Y - 0.29f) - 0.016f + (p.Y < 0.22f ? 1 : 0))
                .Band(darkPlum, 0.5f, 0.04f, 0.075f)
                .AddSeparatePiece(new Sculpture("Crest", 0.021f)
                    .Add("Chest", Gold, Ellipsoid(new(0, 0.72f, 0.32f), new(0.07f, 0.07f, 0.03f)))).Build();
        },

        ["KnightArmor"] = () =>
        {
            Color steel = Parse("#B9C8DC"), lightSteel = Parse("#E4EDF7"), blue = Parse("#3E6FD1");
            // The gold cross lies within the blue shield, so it has to be painted after it. The
            // belt is thicker than the vest, 0.08 against 0.065, and covers its hem at y = 0.44.
            return new Garment("KnightArmor").Vest(steel, 0.44f, 0.065f).Sleeves(steel, 1, 0.03f)
                .Trousers(steel, 0.12f, 0.035f)
                .AddToArms(lightSteel, Ellipsoid(new(0.38f, 0.84f, 0), new(0.2f, 0.16f, 0.19f)).OnBothSides())
                .Collar(lightSteel, 0.94f, 0.21f, 0.055f)
                .Paint(blue,
                    OnFront(Flat.Polygon(new(-0.13f, 0.83f), new(0.13f, 0.83f), new(0.13f, 0.66f),
                        new(0, 0.53f), new(-0.13f, 0.66f))))
                .Paint(Gold, OnFront(Flat.Line(0.045f, 0.045f, new(0, 0.83f), new(0, 0.57f))
                .Or(Flat.Line(0.045f, 0.045f, new(-0.1f, 0.74f), new(0.1f, 0.74f)))))
                .Band(Parse("#8A5A44"), 0.45f, 0.04f, 0.08f)
                .Add(lightSteel, Ball(new(0.19f, 0.3f, 0.12f), 0.12f).OnBothSides()).Build();
        },

        ["WizardRobe"] = () =>
        {
            Color violet = Parse("#6B48C8"), darkViolet = Parse("#4A2F9A");
            // The gold border fills the skirt from its hem at y = 0.05 up to 0.115. The dark front
            // panel follows it and stops near its upper edge.
            var robe = new Garment("WizardRobe") { Cloth = { BoneWeights = Anatomy.RobeWeights } }
                .Vest(violet, 0.3f, 0.045f).Skirt(violet, 0.05f, 0.52f, 0.66f).Sleeves(violet, 0.92f, 0.04f, 0.12f)
                .Paint(Gold, p => p.Y - 0.115f)
                .Paint(darkViolet, OnFront(Flat.Line(0.17f, 0.17f, new(0, 1), new(0, 0.1f))))
                .Collar(Gold, 0.93f, 0.21f, 0.05f).Band(Gold, 0.55f, 0.035f, 0.06f);
            // Paint changes the garment in place, so its result can be ignored here. The stars
            // come after the front panel because the one at x = 0 lies on it.
            foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(0.26f, 0.36f, 0.07f),
                (-0.28f, 0.28f, 0.06f), (-0.2f, 0.74f, 0.05f), (0.2f, 0.7f, 0.045f), (0, 0.34f, 0.05f)])
                robe.Paint(Gold, OnFront(Flat.Star(x, y, size)));
            return robe.Build();
        },

        ["Spacesuit"] = () =>
        {
            Color white = Parse("#F2F5FA"), orange = Parse("#FF8636"), grey = Parse("#9AA8C0");
            // The first orange paint is a ring across each arm. Its factors 0.82 and -0.57 point
            // along the arm, and at the elbow they give 0.4018 - 0.3819 - 0.02, almost zero, so
            // the ring sits there. It must come before the vest, since nothing limits it to the
            // arms. The chest panel, grown by 0.11, is the layer that the backpack straps at 0.115
            // have to clear, so a thicker panel needs thicker straps.
            return new Garment("Spacesuit").Sleeves(white, 1, 0.06f, 0.01f)
                .Paint(orange, p => MathF.Abs(MathF.Abs(p.X) * 0.82f - p.Y * 0.57f - 0.02f) - 0.024f)
                .Vest(white, 0.25f, 0.085f).Trousers(white, 0.1f, 0.06f).Collar(grey, 0.95f, 0.26f, 0.075f)
                .Paint(orange, p => MathF.Abs(p.Y - 0.24f) - 0.025f)
                .Add(grey, Anatomy.Trunk.GrownBy(0.11f)
                    .Within(OnFront(Box(new(0, 0.7f, 0), new(0.15f, 0.1f, 9), 0.03f)), 0.02f))
                .Paint(Parse("#48D6E8"), OnFront(Box(new(-0.05f, 0.72f, 0), new(0.06f, 0.045f, 9), 0.015f)))
                .Paint(Red, OnFront(Flat.Circle(0.075f, 0.74f, 0.026f)))
                .Paint(Gold, OnFront(Flat.Circle(0.075f, 0.67f, 0.026f)))
                .Add(grey, Box(new(0, 0.7f, -0.36f), new(0.2f, 0.2f, 0.11f), 0.06f)).Build();
        },
    };

    /// <summary>
    /// The bows are flattened about their own depth, z = 0.3, so they stay in place. The darker
    /// knot reaches z = 0.35, slightly further forward than the bows at 0.343.
    /// </summary>
    internal static Sculpture BowTie(Color color) => new Sculpture("BowTie", 0.02f)
        .Add("Chest", color, Capsule(new(0.04f, 0.87f, 0.3f), new(0.13f, 0.87f, 0.3f), 0.03f, 0.062f)
            .Stretched(new(0, 0.87f, 0.3f), new(1, 1, 0.7f))
        .OnBothSides())
        .Add("Chest", Lerp(color, Black, 0.25f), Ellipsoid(new(0, 0.87f, 0.315f), new(0.04f, 0.042f, 0.035f)));

    /// <summary>
    /// Negative inside the collar, since the larger of two limits has to be negative. The front
    /// edge rises from y = 0.72 at the middle to 0.825 at x = 0.3, which forms a point, while the
    /// back ends level at 0.66. At x = 0.1 and y = 0.7, the front gives 0.055 and lies outside, but
    /// the back gives -0.04 and lies inside.
    /// </summary>
    static float SailorCollar(Vector3 p) => p.Z > 0
        ? MathF.Max(MathF.Abs(p.X) - 0.3f, 0.72f + MathF.Abs(p.X) * 0.35f - p.Y)
        : MathF.Max(MathF.Abs(p.X) - 0.3f, 0.66f - p.Y);

    static float Zigzag(Vector3 p)
    {
        // The angle is 0 at the front, and the phase runs from -7 to 7 around the body, which
        // makes 14 teeth. Both ends meet at the back with the same fraction, so the pattern closes
        // there without a jump.
        var phase = MathF.Atan2(p.X, p.Z) / MathF.PI * 7;
        // The fraction becomes a triangle wave between 0 and 0.06: a whole phase, as at the front,
        // gives 0.5 * 0.12 = 0.06, and a half phase gives 0.
        return MathF.Abs(phase - MathF.Floor(phase) - 0.5f) * 0.12f;
    }
}
