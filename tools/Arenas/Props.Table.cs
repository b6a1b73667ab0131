/*
 * Holds the round meshes that the other props share, and builds the decorations on the side of the
 * table. The meshes are made once, in a box of about 1 by 1 by 1 around the origin, so the size
 * given to Add is close to the real size. The table decorations walk over positions from 0.5 to 1,
 * ask ArenaLayout.TableEdge for the point and shift it outwards and down. Their step count and
 * divisor belong together: n parts need a divisor of 2 * n to cover just the front half.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    // Positions along the table's edge go from 0 to 1. The half of the edge that faces the camera begins at 0.5.
    const float FrontHalfStart = 0.5f;

    /// <param name="profile">
    /// The outline from top to bottom: x is the distance from the vertical axis, and y is the height. A point that is
    /// given twice in a row makes a sharp edge.
    /// </param>
    static Mesh CreateRoundMesh(string name, params Vector2[] profile) => Shapes.Lathe(name, segmentCount: 28, profile);

    static readonly Mesh PineTier = Shapes.Lathe(
        "Pine tier", segmentCount: 10,
        [new(0, 0.5f), new(0.14f, 0.3f), new(0.34f, -0.1f), new(0.5f, -0.42f), new(0.46f, -0.5f), new(0, -0.36f)]);
    /// <summary>
    /// The repeated point at (0.5, -0.5) gives the lip a sharp edge. The outline then goes inwards
    /// and up again, so that a short piece of the inside can be seen from below.
    /// </summary>
    static readonly Mesh BellBody = CreateRoundMesh(
        "Bell", new(0, 0.5f), new(0.2f, 0.49f), new(0.33f, 0.4f), new(0.38f, 0.2f), new(0.4f, -0.2f),
        new(0.44f, -0.4f), new(0.5f, -0.5f),
        new(0.5f, -0.5f), new(0.42f, -0.5f), new(0.38f, -0.3f));
    /// <summary>
    /// The outline starts on the inside wall, not on the axis, so the bowl is open and hollow.
    /// Props that show its inside cover it with a Disc.
    /// </summary>
    static readonly Mesh Bowl = CreateRoundMesh(
        "Bowl", new(0.44f, 0.3f), new(0.47f, 0.5f), new(0.5f, 0.5f), new(0.5f, 0.46f),
        new(0.47f, 0.1f), new(0.36f, -0.24f),
        new(0.22f, -0.38f), new(0.22f, -0.38f), new(0.24f, -0.5f), new(0, -0.5f));
    /// <summary>
    /// The widest radius is 0.34, so a flame is only 0.68 of the width given to Add.
    /// </summary>
    static readonly Mesh Flame = CreateRoundMesh(
        "Flame", new(0, 0.5f), new(0.08f, 0.24f), new(0.3f, -0.08f), new(0.34f, -0.28f),
        new(0.2f, -0.46f), new(0, -0.5f));
    /// <summary>
    /// The rim reaches a radius of 0.53 and is therefore 6 percent wider than the width given to
    /// Add. The body below it keeps to 0.5.
    /// </summary>
    static readonly Mesh PotBody = CreateRoundMesh(
        "Pot", new(0.44f, 0.2f), new(0.46f, 0.48f), new(0.5f, 0.5f), new(0.53f, 0.47f),
        new(0.5f, 0.42f), new(0.5f, 0.42f),
        new(0.49f, -0.36f), new(0.43f, -0.5f), new(0, -0.5f));
    static readonly Mesh Disc = CreateRoundMesh(
        "Disc", new(0, 0.5f), new(0.94f * 0.5f, 0.5f), new(0.5f, 0.4f), new(0.5f, -0.4f),
        new(0.94f * 0.5f, -0.5f), new(0, -0.5f));
    static readonly Mesh Bottle = CreateRoundMesh(
        "Bottle", new(0, 0.5f), new(0.15f, 0.5f), new(0.16f, 0.3f), new(0.2f, 0.2f), new(0.46f, 0.02f),
        new(0.5f, -0.1f), new(0.5f, -0.46f),
        new(0.45f, -0.5f), new(0, -0.5f));

    /// <summary>
    /// The position is the middle of the ball, so snow placed at ground level shows only half its
    /// height.
    /// </summary>
    public Props Snow(Vector3 at, Vector3 size) => Add(SmoothBall, at, size, Hex("#EEEDFB"), bottomBrightness: 0.3f);

    public Props RopeAndStuds(TableColors colors)
    {
        // Adding 0.5 centres each stud in its step, which leaves half a gap at both ends.
        for (var i = 0; i < 36; i++)
            Ellipsoid(ArenaLayout.TableEdge(FrontHalfStart + (i + 0.5f) / 72, outwards: 0.06f, y: -0.36f),
                new(0.17f), colors.Metal);
        return Rope(y: -0.62f, outwards: 0.05f, colors.Rope.Light, colors.Rope.Dark);
    }

    Props Rope(float y, float outwards, string lightColor, string darkColor)
    {
        // Every third ball is dark, which looks like the strands of a twisted rope.
        for (var i = 0; i < 240; i++)
            Add(CoarseBall, ArenaLayout.TableEdge(FrontHalfStart + i / 480f, outwards, y),
                new(0.175f, 0.2f, 0.175f), Hex(i % 3 == 0 ? darkColor : lightColor), bottomBrightness: 0.5f);
        return this;
    }

    /// <summary>
    /// Returns the turn around y, in degrees, that lays a part's x axis along the edge. The
    /// direction comes from two points 0.002 to either side. The minus sign is needed because a
    /// positive turn around y moves the x axis towards negative z.
    /// </summary>
    static float GetTableEdgeAngle(float edgePosition)
    {
        var direction = ArenaLayout.TableEdge(edgePosition + 0.002f) - ArenaLayout.TableEdge(edgePosition - 0.002f);
        return -MathF.Atan2(direction.Z, direction.X) * 180 / MathF.PI;
    }

    public Props WovenTableSide(string lightColor, string darkColor)
    {
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 84; i++)
            {
                // Outer and inner blocks alternate along a row and swap from row to row, like a
                // basket. The outer ones are 0.04 further out and wider, so they cover the ends of
                // their neighbours.
                var (edgePosition, isOuter) = (FrontHalfStart + (i + 0.5f) / 168, (i + row) % 2 == 0);
                Add(Block,
                    ArenaLayout.TableEdge(edgePosition, outwards: isOuter ? 0.05f : 0.01f, y: -0.3f - row * 0.15f),
                    new(isOuter ? 0.31f : 0.24f, 0.145f, 0.09f), Hex(isOuter ? lightColor : darkColor),
                    new(0, GetTableEdgeAngle(edgePosition), 0), bottomBrightness: 0.55f);
            }
        return this;
    }

    public Props BambooTableSide(string lightColor, string darkColor)
    {
        for (var i = 0; i < 126; i++)
        {
            var at = ArenaLayout.TableEdge(FrontHalfStart + (i + 0.5f) / 252, outwards: 0, y: -0.53f);
            Add(CylinderMesh, at, new(0.19f, 0.64f, 0.19f),
                Color.Lerp(Hex(lightColor), Hex(darkColor), random.NextSingle()), bottomBrightness: 0.55f);
            // The rings use the cane's x and z and only change the height, which cycles through
            // -0.36, -0.46 and -0.56.
            Add(CylinderMesh, at with { Y = -0.36f - i % 3 * 0.1f }, new(0.215f, 0.03f, 0.215f), Hex("#F0E69A"),
                bottomBrightness: 1);
        }
        Rope(y: -0.68f, outwards: 0.1f, "#F6DFAE", "#C98A58");
        return this;
    }
}
