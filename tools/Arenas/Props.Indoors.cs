/*
 * Builds indoor props: walls, furniture and small things such as trophies, drums and sandals. Each
 * method adds boxes, ellipsoids and other meshes around the local origin and returns the same
 * Props for chaining. The front of a prop faces negative z, so details lie at slightly smaller z
 * than the body behind them. SideWall also reads the current transform, so its place must be set
 * before it is called.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    /// <param name="partBehindFighters">The frame is thinner here.</param>
    public Props PaperWallFrame(float from, float to, float postSpacing, string woodColor, string barColor,
        (float From, float To) opening, (float From, float To) partBehindFighters)
    {
        // Paper bars and thin posts fill the height between these two levels, 3 units in all.
        const float sillY = 0.62f, topBeamY = 3.62f;
        Box(new((from + to) / 2, sillY / 2, 0), new(to - from, sillY, 0.2f), woodColor);
        Box(new((from + to) / 2, sillY, -0.08f), new(to - from, 0.14f, 0.34f), barColor);
        Box(new((from + to) / 2, topBeamY + 0.14f, -0.06f), new(to - from, 0.34f, 0.36f), woodColor);
        // The extra 0.1 keeps the last post when adding up floats ends slightly past to. The
        // spacing must be above zero for the loop to end. The checks against to - 1 stop bars from
        // being added after that last post.
        for (var x = from; x <= to + 0.1f; x += postSpacing)
        {
            // Full posts are 0.3 wide and 4.8 high. Behind the fighters they shrink to 0.15 and
            // end at the top beam.
            if (x < partBehindFighters.From || x > partBehindFighters.To)
                Box(new(x, 2.4f, -0.06f), new(0.3f, 4.8f, 0.34f), woodColor);
            else
                Box(new(x, (sillY + topBeamY) / 2, 0), new(0.15f, topBeamY - sillY, 0.06f), barColor);
            // Five bars divide the space between posts into six; the third, in the middle, is
            // thicker. With a spacing of 3 they stand 0.5, 1, 1.5, 2 and 2.5 after the post.
            for (var i = 1; i < 6 && x < to - 1; i++)
            {
                var barX = x + i * postSpacing / 6;
                if (barX > opening.From && barX < opening.To)
                    continue;
                // Behind the fighters bars 2 and 4 are dropped, leaving 1, 3 and 5.
                if (i != 3 && barX > partBehindFighters.From && barX < partBehindFighters.To && i % 2 == 0)
                    continue;
                Box(new(barX, (sillY + topBeamY) / 2, 0),
                    new(i == 3 ? 0.13f : 0.045f, topBeamY - sillY, 0.05f), barColor);
            }
            for (var y = sillY + 0.75f; y < topBeamY && x < to - 1; y += 0.75f)
            {
                // A horizontal bar spans the whole section, so the middle alone decides whether
                // it's left out. The opening should therefore cover complete sections, or bars
                // would cross it.
                var middleX = x + postSpacing / 2;
                if (middleX > opening.From && middleX < opening.To)
                    continue;
                Box(new(middleX, y, 0), new(postSpacing, 0.045f, 0.04f), barColor);
            }
        }
        return this;
    }

    public Props SideWall(float length, string woodColor, string beamColor)
    {
        // A wall at positive x faces negative x, and the other way round, so one method serves
        // both sides. At x 0 it faces positive x.
        var inwards = transform.Translation.X > 0 ? -1 : 1;
        Box(new(0, 2.6f, 0), new(0.2f, 5.2f, length), woodColor);
        for (var z = -length / 2; z <= length / 2; z += 2.33f)
            Box(new(inwards * 0.12f, 2.6f, z), new(0.24f, 5.2f, 0.26f), beamColor);
        foreach (var y in new[] { 0.2f, 1.0f, 3.6f })
            Box(new(inwards * 0.14f, y, 0), new(0.24f, 0.2f, length), beamColor);
        string[] shieldColors = ["#D8543E", "#F2C14E", "#3F86C8", "#6FA84E"];
        // Shields start 1.2 after the first beam and use the same step of 2.33, which puts them
        // about midway between beams. A length of 7 gives shields at -2.3, 0.03 and 2.36.
        for (var (z, i) = (-length / 2 + 1.2f, 0); z < length / 2; z += 2.33f, i++)
        {
            // Each smaller layer sits further inwards, at 0.24, 0.3 and 0.42, or the larger one
            // would hide it.
            Ellipsoid(new(inwards * 0.24f, 2.3f, z), new(0.24f, 1.7f, 1.7f), "#E8C48A")
                .Ellipsoid(new(inwards * 0.3f, 2.3f, z), new(0.24f, 1.36f, 1.36f), shieldColors[i % 4]);
            Ellipsoid(new(inwards * 0.42f, 2.3f, z), new(0.2f, 0.4f, 0.4f), "#FFD766");
        }
        return this;
    }

    public Props Cabinet(float width, float height, string woodColor)
    {
        Box(new(0, height / 2, 0), new(width, height, 0.9f), woodColor);
        Box(new(0, height, -0.02f), new(width + 0.2f, 0.12f, 1.05f), "#D98E54");
        // Three columns and two rows of doors, each with a knob. Subtracting 0.12 leaves gaps
        // between columns; the rows cover 12% to 48% and 54% to 90% of the height.
        for (var i = 0; i < 3; i++)
            foreach (var y in new[] { 0.3f, 0.72f })
                Box(new((i - 1) * width / 3, height * y, -0.46f), new(width / 3 - 0.12f, height * 0.36f, 0.08f),
                    "#C47A48")
                    .Ellipsoid(new((i - 1) * width / 3, height * y, -0.53f), new(0.13f, 0.13f, 0.1f), "#FFD766");
        return this;
    }

    public Props Trophy(float size, string metalColor = "#FFCB4E")
    {
        // Positions are multiplied by size as well as dimensions, so the trophy grows from the
        // ground up and its parts stay joined.
        Box(new(0, 0.12f * size, 0), new(0.5f * size, 0.24f * size, 0.5f * size), "#4A2A38");
        Add(TrophyCup, new(0, 0.2f * size, 0), new(size), Hex(metalColor), bottomBrightness: 0.7f);
        foreach (var side in new[] { -1, 1 })
            Ellipsoid(new(side * 0.4f * size, 0.92f * size, 0), new(0.2f * size, 0.3f * size, 0.1f * size),
                metalColor);
        return this;
    }

    public Props Drum(float radius, string color)
    {
        // The legs turn in opposite directions with their tops outwards, so they cradle the drum.
        foreach (var side in new[] { -1, 1 })
            Box(new(side * radius * 0.7f, radius * 0.35f, 0), new(0.24f, radius * 0.8f, 1.3f), "#6A3430",
                new(0, 0, -side * 16));
        // Turning the cylinder by -90 about x points its round ends to the front and back.
        Add(CylinderMesh, new(0, radius * 1.35f, 0), new(radius * 2.1f, 1.5f, radius * 2.1f),
            Hex(color), new(-90, 0, 0),
            bottomBrightness: 0.5f);
        foreach (var z in new[] { -0.62f, 0.62f })
            for (var i = 0; i < 22; i++)
            {
                // The stud ring's radius of 1.05 is half the drum's width of 2.1 radii, so the
                // studs sit on its surface.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 22);
                Ellipsoid(new(sin * radius * 1.05f, radius * 1.35f + cos * radius * 1.05f, z),
                    new(0.13f, 0.13f, 0.13f), "#FFD766");
            }
        // The skin lies just before the body's front end at -0.75, and the three marks at -0.8 lie
        // before the skin.
        Add(CylinderMesh, new(0, radius * 1.35f, -0.76f), new(radius * 1.94f, 0.06f, radius * 1.94f), Hex("#FFEFCB"),
            new(-90, 0, 0), bottomBrightness: 0.8f);
        for (var i = 0; i < 3; i++)
        {
            var angle = i * MathF.Tau / 3;
            Ellipsoid(new(MathF.Sin(angle) * radius * 0.3f, radius * 1.35f + MathF.Cos(angle) * radius * 0.3f, -0.8f),
                new(radius * 0.52f, radius * 0.52f, 0.04f), "#D8543E");
        }
        return this;
    }

    public Props Cushions(params string[] colors)
    {
        for (var i = 0; i < colors.Length; i++)
        {
            // Cushions are 0.3 thick but rise by 0.27, so each sinks a little into the one below.
            // Turns of -12, 5 and 22 degrees make the pile look uneven. Without colours nothing is
            // added.
            var (y, turn) = (0.16f + i * 0.27f, i * 17 - 12f);
            Add(RoundedBlock, new(0, y, 0), new(1.5f, 0.3f, 1.5f), Hex(colors[i]), new(0, turn, 0),
                bottomBrightness: 0.6f);
            Ellipsoid(new(0, y + 0.13f, 0), new(0.16f, 0.08f, 0.16f), "#FFE9B0");
        }
        return this;
    }

    public Props Bed(string blanketColor, string sheetColor)
    {
        Add(RoundedBlock, new(0, 0.2f, 0), new(2.3f, 0.4f, 3.1f), Hex(sheetColor), bottomBrightness: 0.6f);
        // Slightly wider than the mattress, 2.36 against 2.3, so the blanket covers its sides
        // instead of coinciding with them.
        Add(RoundedBlock, new(0, 0.4f, -0.5f), new(2.36f, 0.3f, 2.2f), Hex(blanketColor), bottomBrightness: 0.6f);
        Add(RoundedBlock, new(0, 0.42f, 0.62f), new(2.38f, 0.3f, 0.3f), Hex("#FFF6E0"), bottomBrightness: 0.7f);
        Add(RoundedBlock, new(0, 0.56f, 1.1f), new(1.5f, 0.4f, 0.7f), Hex("#FFF6E0"), new(-12, 0, 0),
            bottomBrightness: 0.6f);
        // The dots are centred at 0.55, the top of the blanket (0.4 + 0.3 / 2), so their upper
        // halves show.
        foreach (var (x, z) in new[] { (-0.6f, -0.1f), (0.5f, -0.6f), (-0.3f, -1.2f), (0.75f, 0.15f) })
            Ellipsoid(new(x, 0.55f, z), new(0.3f, 0.06f, 0.3f), "#BCDCF2");
        return this;
    }

    public Props TeaTray()
    {
        Box(new(0, 0.14f, 0), new(1.5f, 0.14f, 1.1f), "#7A2F3E");
        // Pot, knob and spout; the turn of -50 leans the spout away from the pot, towards the
        // cups.
        Ellipsoid(new(-0.25f, 0.5f, 0), new(0.66f, 0.56f, 0.66f), "#4F8A7A")
            .Ellipsoid(new(-0.25f, 0.8f, 0), new(0.2f, 0.14f, 0.2f), "#FFD766")
            .Cylinder(new(0.15f, 0.55f, 0), 0.06f, 0.4f, "#4F8A7A", new(0, 0, -50));
        foreach (var z in new[] { -0.3f, 0.3f })
            Add(TaperedCylinder, new(0.5f, 0.3f, z), new(0.26f, 0.24f, 0.26f), Hex("#FFF3DC"));
        return this;
    }

    public Props Sandals(string strapColor)
    {
        foreach (var side in new[] { -1, 1 })
        {
            Add(RoundedBlock, new(side * 0.26f, 0.1f, 0), new(0.42f, 0.14f, 0.86f), Hex("#E2B070"),
                new(0, side * 4, 0), bottomBrightness: 0.7f);
            // Opposite turns of 38 degrees make the two straps of each sandal mirror each other.
            foreach (var strapSide in new[] { -1, 1 })
                Cylinder(new(side * 0.26f + strapSide * 0.1f, 0.2f, 0.12f), 0.04f, 0.42f, strapColor,
                    new(70, strapSide * -38, 0));
        }
        return this;
    }
}
