/*
 * Builds the props of a snowy mountain: roofs, a statue, a bell, a brazier, trees, a pagoda and
 * the snow and ice on the table's edge. Most of them are a solid body with Snow or a slightly
 * raised white copy of a part on top, so the two must be changed together. Details for the viewer
 * sit at negative z. SnowyTableEdge differs from the rest in placing its parts with
 * ArenaLayout.TableEdge, by position along the edge. The methods return the same Props for
 * chaining, and Brazier and SnowyPagoda also add lights.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    public Props SnowyRoofRidge(float length)
    {
        Box(new(0, 0.5f, 0), new(length, 1f, 0.7f), "#4C5E9E");
        Box(new(0, 1.02f, 0), new(length, 0.12f, 1), "#7F95D8");
        // The row starts at one end and stops before the other. A length of 4 gives tiles at -2,
        // -1.28, -0.56, 0.16, 0.88 and 1.6.
        for (var x = -length / 2; x < length / 2; x += 0.72f)
        {
            Add(Disc, new(x, 0.66f, -0.38f), new(0.56f, 0.16f, 0.56f), Hex("#8FA4E4"), new(90, 0, 0),
                bottomBrightness: 0.8f);
            // The gold disc begins inside the blue one and ends at z = -0.51, in front of its
            // -0.46, so that it isn't hidden.
            Add(Disc, new(x, 0.66f, -0.47f), new(0.3f, 0.08f, 0.3f), Hex("#FFCB5C"), new(90, 0, 0),
                bottomBrightness: 1);
        }
        // Balls 2.2 wide stand only 0.5 apart and merge into one bank of snow. The sine varies
        // their height between 0.36 and 0.64, and the first ball reaches 1.1 beyond the end of the
        // roof.
        for (var x = -length / 2; x < length / 2; x += 0.5f)
            Add(SmoothBall, new(x, 1.12f, 0), new(2.2f, 0.5f + 0.14f * MathF.Sin(x * 1.7f), 1.15f), Hex("#F6F6FF"),
                bottomBrightness: 0.8f);
        return this;
    }

    public Props GoldenDogStatue()
    {
        var (gold, darkGold, brown) = (Hex("#F7B53A"), Hex("#D98430"), Hex("#5A2A3A"));
        // The base starts at y = 0.96 instead of 0. This fits a statue that shares its origin with
        // SnowyRoofRidge, whose cap ends at y = 1.08, and leaves no gap between them.
        Box(new(0, 1.16f, 0), new(1.5f, 0.4f, 1.3f), "#4C5E9E");
        Box(new(0, 1.4f, 0), new(1.7f, 0.14f, 1.5f), "#8FA4E4");
        Add(SmoothBall, new(0, 1.98f, 0.16f), new(1.1f, 1.2f, 1.05f), gold, bottomBrightness: 0.6f);
        Add(SmoothBall, new(0, 2.06f, -0.22f), new(0.78f, 0.86f, 0.6f), Hex("#FFE08A"), bottomBrightness: 0.7f);
        foreach (var side in new[] { -1, 1 })
        {
            Add(SmoothBall, new(side * 0.26f, 1.74f, -0.42f), new(0.3f, 0.74f, 0.34f), gold, bottomBrightness: 0.7f);
            Add(SmoothBall, new(side * 0.5f, 1.62f, -0.1f), new(0.44f, 0.4f, 0.7f), darkGold, bottomBrightness: 0.7f);
            Add(SmoothBall, new(side * 0.52f, 2.98f, -0.02f), new(0.3f, 0.62f, 0.4f), darkGold, new(0, 0, side * 24),
                bottomBrightness: 0.7f);
            Ellipsoid(new(side * 0.2f, 2.96f, -0.58f), new(0.13f, 0.16f, 0.08f), brown);
        }
        Add(SmoothBall, new(0, 2.86f, -0.12f), new(1.06f, 0.94f, 0.96f), gold, bottomBrightness: 0.65f);
        Add(SmoothBall, new(0, 2.7f, -0.56f), new(0.46f, 0.34f, 0.34f), Hex("#FFE08A"), bottomBrightness: 0.7f);
        Ellipsoid(new(0, 2.8f, -0.74f), new(0.17f, 0.12f, 0.1f), brown);
        // The tail is a curl of ten balls. The angle grows to 9 * 0.62 = 5.58 radians, just short
        // of a full turn, while the scale falls from 1 to 0.46, so the end lies inside the start.
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.62f);
            var scale = 1 - i * 0.06f;
            Add(SmoothBall, new(0.62f + cos * 0.26f * scale, 2.3f + sin * 0.3f * scale, 0.5f), new(0.3f, 0.3f, 0.3f),
                i % 2 == 0 ? gold : darkGold, bottomBrightness: 0.8f);
        }
        Snow(new(0, 3.3f, 0), new(0.86f, 0.3f, 0.8f));
        Snow(new(0.5f, 1.5f, -0.4f), new(0.7f, 0.2f, 0.5f));
        return this;
    }

    public Props SnowHeap()
    {
        foreach (var (x, z, width, height) in new[]
        {
            (0f, 0f, 2.2f, 1.1f),
            (1f, -0.2f, 1.6f, 0.8f),
            (-0.9f, -0.3f, 1.5f, 0.7f),
            (0.3f, -0.6f, 1.5f, 0.6f),
        })
            Snow(new(x, 0, z), new(width, height, width * 0.75f));
        return this;
    }

    public Props SnowyTableEdge()
    {
        // Positions run from 0.5 to just under 1, which is the front half of the edge.
        for (var i = 0; i < 190; i++)
        {
            // Two waves of different lengths give groups of icicles at uneven distances. The sum
            // lies between -1.7 and 1.7.
            var iceAmount = MathF.Sin(i * 0.21f) + 0.7f * MathF.Sin(i * 0.083f + 1);
            // Gaps between the icicles keep the side of the table visible.
            if (iceAmount < 0.45f)
                continue;
            // Subtracting 0.25 keeps the length above zero for amounts that pass the check, and
            // makes icicles shorter next to a gap. The remainder of i / 3 gives neighbours clearly
            // different lengths. For i = 0 the amount is 0.59, and the length is between 0.054 and
            // 0.088.
            var length = (iceAmount - 0.25f) * (0.16f + 0.26f * (i % 3) * 0.5f + 0.1f * random.NextSingle());
            // The middle is lowered by half the length, so the upper ends all stay at y = -0.17.
            Add(Icicle,
                ArenaLayout.TableEdge(FrontHalfStart + i / 380f, outwards: 0.13f, y: -0.17f - length / 2),
                new(0.2f, length, 0.2f), Hex("#CFE6FF"), bottomBrightness: 0.9f);
        }
        // These are stretches of the edge covered by snow. The last one passes 1, so TableEdge has
        // to accept positions beyond the end of the range.
        foreach (var (from, to) in new[] { (0.075f, 0.165f), (0.335f, 0.44f), (0.955f, 1.03f) })
            for (var edgePosition = from; edgePosition < to; edgePosition += 0.005f)
            {
                // The thickness is 0 at the start of a stretch and 1 in its middle, and the root
                // makes it rise quickly near the ends. The position must stay between from and to:
                // outside, the sine is negative and the root is NaN. In the middle a ball is 0.8
                // wide, and at the start 0.3.
                var thickness = MathF.Sqrt(MathF.Sin((edgePosition - from) / (to - from) * MathF.PI));
                Add(SmoothBall, ArenaLayout.TableEdge(edgePosition, outwards: -0.06f, y: 0.16f),
                    new(0.3f + 0.5f * thickness, 0.16f + 0.22f * thickness, 0.3f + 0.4f * thickness), Hex("#F6F6FF"),
                    bottomBrightness: 0.85f);
            }
        return this;
    }

    static readonly Mesh Icicle =
        Shapes.Lathe("Icicle", segmentCount: 8, [new(0, 0.5f), new(0.5f, 0.5f), new(0.3f, 0), new(0, -0.5f)]);

    public Props TempleBell(string frameColor)
    {
        foreach (var x in new[] { -1.35f, 1.35f })
        {
            Cylinder(new(x, 1.6f, 0), 0.16f, 3.2f, frameColor);
            Cylinder(new(x, 0.2f, 0), 0.27f, 0.4f, "#4C5E9E");
            Snow(new(x, 0.1f, 0), new(1.1f, 0.4f, 0.9f));
        }
        Box(new(0, 2.86f, 0), new(3.6f, 0.24f, 0.3f), frameColor);
        Box(new(0, 3.24f, 0), new(4.1f, 0.2f, 1.3f), "#4C5E9E");
        for (var i = 0; i < 6; i++)
            Snow(new((i - 2.5f) * 0.7f, 3.42f, 0), new(1.2f, 0.46f, 1.4f));
        // The hanger spans y = 2.4 to 2.8 and so overlaps both the bell, which ends at 2.57, and
        // the beam, which begins at 2.74.
        Cylinder(new(0, 2.6f, 0), 0.1f, 0.4f, "#F2D9A0");
        Add(BellBody, new(0, 1.62f, 0), new(1.75f, 1.9f, 1.75f), Hex("#D89A4C"), bottomBrightness: 0.55f);
        // The radii follow the outline of BellBody. At y = 1.24 the mesh height is (1.24 - 1.62) /
        // 1.9 = -0.2, where the bell's radius is 0.4 * 1.75 = 0.7, so the ring's 0.735 stands out.
        // Moving a ring or reshaping the bell needs new radii.
        foreach (var (y, radius) in new[] { (1.24f, 0.735f), (1.95f, 0.69f) })
            Cylinder(new(0, y, 0), radius, 0.08f, "#FFD98A");
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            Ellipsoid(new(cos * 0.66f, 2.14f, sin * 0.66f), new(0.13f, 0.13f, 0.13f), Hex("#FFE09A"));
        }
        return this;
    }

    public Props Brazier()
    {
        // The angles are in radians and about 120 degrees apart. The tilt of 14 degrees is split
        // between the x and z axes by the sine and cosine, so each leg leans towards the middle at
        // the top and its foot points outwards.
        foreach (var angle in new[] { 0.5f, 2.6f, 4.7f })
            Cylinder(new(MathF.Cos(angle) * 0.4f, 0.4f, MathF.Sin(angle) * 0.4f), 0.06f, 0.9f, "#3E3560",
                new(MathF.Sin(angle) * -14, 0, MathF.Cos(angle) * 14));
        Add(Bowl, new(0, 0.95f, 0), new(1.25f, 0.6f, 1.25f), Hex("#4A3F72"));
        // Steps of 2.4 radians spread the coals without visible spokes, and i % 4 puts them at
        // distances of 0, 0.12, 0.24 and 0.36 from the middle.
        for (var i = 0; i < 12; i++)
            Ellipsoid(new(MathF.Cos(i * 2.4f) * 0.12f * (i % 4), 1.18f, MathF.Sin(i * 2.4f) * 0.12f * (i % 4)),
                new(0.3f, 0.24f, 0.3f), Hex(i % 2 == 0 ? "#FF7A3A" : "#C8403A"));
        // Adding half the height lets flames of different sizes all start at y = 1.16. The pale
        // one is at z = -0.18 so that it shows in front of the others.
        foreach (var (x, z, height, color) in new[]
        {
            (-0.2f, 0f, 0.8f, "#FF8A38"),
            (0.22f, 0f, 0.7f, "#FF8A38"),
            (0f, 0f, 1.1f, "#FFA83E"),
            (0.02f, -0.18f, 0.72f, "#FFE98A"),
        })
            Add(Flame, new(x, 1.16f + height * 0.5f, z), new(height * 0.78f, height, height * 0.6f), Hex(color),
                bottomBrightness: 1);
        AddLight(new(0, 1.5f, 0), width: 1.1f);
        return this;
    }

    public Props SnowDog()
    {
        Snow(new(0, 0.62f, 0), new(1.75f, 1.5f, 1.6f));
        Snow(new(0, 1.75f, -0.04f), new(1.5f, 1.3f, 1.34f));
        foreach (var side in new[] { -1, 1 })
        {
            Add(SmoothBall, new(side * 0.74f, 1.82f, 0), new(0.4f, 0.95f, 0.5f), Hex("#E9EEFF"), new(0, 0, side * 16),
                bottomBrightness: 0.7f);
            Ellipsoid(new(side * 0.26f, 1.9f, -0.62f), new(0.15f, 0.2f, 0.1f), Hex("#33264E"));
            Snow(new(side * 0.42f, 0.16f, -0.72f), new(0.5f, 0.36f, 0.5f));
            Ellipsoid(new(side * 0.46f, 1.66f, -0.56f), new(0.22f, 0.13f, 0.08f), Hex("#FFB4B4"));
        }
        Snow(new(0, 1.62f, -0.6f), new(0.56f, 0.4f, 0.42f));
        Ellipsoid(new(0, 1.74f, -0.8f), new(0.2f, 0.15f, 0.14f), Hex("#33264E"));
        // The integer division gives two neighbours the same colour: balls 0 and 1 are red, 2 and
        // 3 are cream. The 26 balls make 13 pairs, so the last pair is red as well and meets the
        // first.
        for (var i = 0; i < 26; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 26);
            Ellipsoid(new(cos * 0.6f, 1.18f, sin * 0.58f), new(0.3f, 0.27f, 0.3f),
                Hex(i / 2 % 2 == 0 ? "#E0483C" : "#FFE2B0"));
        }
        for (var i = 0; i < 4; i++)
            Ellipsoid(new(0.3f + i * 0.02f, 1.02f - i * 0.16f, -0.76f), new(0.28f, 0.22f, 0.12f),
                Hex(i % 2 == 0 ? "#E0483C" : "#FFE2B0"));
        // The negative height mirrors the pot, which puts its rim at the bottom, at 2.52 - 0.28 =
        // 2.24 before the tilt. The cylinder then forms the top of the hat with the same tilt.
        var upsideDownSize = new Vector3(0.84f, -0.56f, 0.84f);
        Add(PotBody, new(0.08f, 2.52f, 0), upsideDownSize, Hex("#4C97C6"), new(0, 0, 10));
        Cylinder(new(0.1f, 2.68f, 0), 0.38f, 0.22f, "#4C97C6", new(0, 0, 10));
        return this;
    }

    public Props SnowyPine()
    {
        Cylinder(new(0, 0.4f, 0), 0.18f, 0.9f, "#6E4A5E");
        for (var i = 0; i < 5; i++)
        {
            // The widths shrink from 2.5 to 0.74. A seventh tier would get a negative width.
            var (y, width) = (0.95f + i * 0.62f, 2.5f - i * 0.44f);
            Add(PineTier, new(0, y, 0), new(width, 1.15f, width), Hex(i % 2 == 0 ? "#3F7F8E" : "#4A8C96"),
                new(0, i * 20, 0), bottomBrightness: 0.5f);
            // The snow ends 0.255 above the lower edge of its green tier and is narrower, so a
            // green border stays visible. The extra 9 degrees keep the corners of the two
            // ten-sided meshes from lining up.
            Add(PineTier, new(0, y + 0.17f, 0), new(width * 0.88f, 0.98f, width * 0.88f), Hex("#FBFCFF"),
                new(0, i * 20 + 9, 0), bottomBrightness: 0.75f);
        }
        return this;
    }

    public Props SnowyPagoda(int floorCount)
    {
        for (var (i, y) = (0, 0f); i < floorCount; i++, y += 1.85f)
        {
            // The width reaches 0 at i = 6, so at most six floors have a real size.
            var width = 3.6f - i * 0.6f;
            Box(new(0, y + 0.7f, 0), new(width, 1.4f, width), "#FFE6CC");
            foreach (var x in new[] { -0.5f, -0.17f, 0.17f, 0.5f })
                Box(new(x * width, y + 0.7f, -width / 2), new(0.16f, 1.4f, 0.16f), "#C8404A");
            Box(new(0, y + 0.7f, -width / 2 - 0.03f), new(width * 0.26f, 0.7f, 0.06f), "#FFCE70");
            AddLight(new(0, y + 0.7f, -width / 2), width: 0.9f);
            Add(PagodaRoof, new(0, y + 1.9f, 0), new(width * 1.5f, 1.4f, width * 1.5f), Hex("#5468AC"), new(0, 45, 0),
                bottomBrightness: 0.5f);
            Add(PagodaRoof, new(0, y + 2.06f, 0), new(width * 1.4f, 1.34f, width * 1.4f), Hex("#FFFFFF"),
                new(0, 45, 0), bottomBrightness: 0.75f);
        }
        // The floors are 1.85 high, so floorCount * 1.85 is where the next floor would start. The
        // spire has to use the same step as the loop.
        Cylinder(new(0, floorCount * 1.85f + 1.1f, 0), 0.08f, 1.5f, "#F2C14E");
        Ellipsoid(new(0, floorCount * 1.85f + 1.9f, 0), new(0.3f, 0.36f, 0.3f), Hex("#FFD766"));
        return this;
    }
}
