/*
 * Builds beach props, among them a parasol, melons, a sand castle, a stall and a boat. Most are
 * put together from boxes, cylinders and ellipsoids; rounder shapes go through CurvedSurface,
 * which gets one function from (u, v) to a point and one to a colour. Sphere wraps this for the
 * melons and the ball, and HalfMelon adds a cut face to it. Parts are added around the local
 * origin, and public methods return Props for chaining.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    /// <summary>
    /// A positive tilt leans the parasol towards positive x. Pole, canopy and tip use one rotation
    /// about the ground point, so the foot stays in place and the parts stay together.
    /// </summary>
    public Props Parasol(string firstColor, string secondColor, float tilt)
    {
        const float poleHeight = 2.9f, radius = 2.1f;
        // Below this v the surface is the roof, above it the hanging rim.
        const float rimStart = 0.88f;
        var rotation = Matrix4x4.CreateRotationZ(-tilt * MathF.PI / 180);
        Cylinder(Vector3.Transform(new(0, poleHeight / 2, 0), rotation), 0.07f, poleHeight,
            "#FFF3DC", new(0, 0, -tilt));
        // The even number of segments lets the two colours alternate all the way round, with no
        // equal neighbours where the circle closes.
        for (var segment = 0; segment < 10; segment++)
        {
            Vector3 GetPoint(float u, float v)
            {
                var (sin, cos) = MathF.SinCos((segment + u) * MathF.Tau / 10);
                // The sag is zero at u 0 and 1, so neighbouring segments share their edges, and
                // zero at the top, where all of them meet.
                var sag = 0.12f * MathF.Sin(u * MathF.PI) * v;
                // Both cases agree at the rim: distance 2.1 and height 2.9 - 0.1 = 2.8, less the
                // sag. From there the cloth drops by 0.12 at the ribs and 0.28 between them. The
                // divisor 0.12 is 1 - rimStart, so change them together.
                var (distance, y) =
                    v < rimStart
                        ? (v / rimStart * radius, poleHeight + 0.8f - 0.9f * MathF.Pow(v / rimStart, 1.7f) - sag)
                        : (radius + (v - rimStart) * 0.1f,
                            poleHeight - 0.1f - sag
                                - (v - rimStart) / 0.12f * (0.12f + 0.16f * MathF.Sin(u * MathF.PI)));
                return Vector3.Transform(
                    new(sin * distance * (1 - sag * 0.16f), y, cos * distance * (1 - sag * 0.16f)), rotation);
            }
            var color = Hex(segment % 2 == 0 ? firstColor : secondColor);
            CurvedSurface(columnCount: 8, rowCount: 12, GetPoint,
                (_, v) => Color.Lerp(color, color * Hex("#C8A8D0"), v > rimStart ? 0.5f : 0),
                facing: Vector3.UnitY);
        }
        return Ellipsoid(Vector3.Transform(new(0, poleHeight + 0.86f, 0), rotation), new(0.22f, 0.26f, 0.22f),
            "#FFD766");
    }

    /// <param name="visiblePart">Less than 1 removes the upper part of the sphere.</param>
    Props Sphere(Vector3 at, float radius, float tilt, Func<float, float, Color> getColor, float visiblePart = 1)
    {
        var rotation = Matrix4x4.CreateRotationX(tilt * MathF.PI / 180);
        return CurvedSurface(
            columnCount: 48,
            rowCount: 18,
            (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                // SinCos gives the sine first, so it becomes the ring radius and the cosine the
                // height. With visiblePart 1 the angle runs from the top pole to the bottom; with
                // 0.5 it starts at the equator, leaving a bowl.
                var (ringRadius, height) = MathF.SinCos(v * MathF.PI * visiblePart + MathF.PI * (1 - visiblePart));
                var point = new Vector3(sin * ringRadius, height, cos * ringRadius) * radius;
                return at + Vector3.Transform(point, rotation);
            },
            getColor,
            facing: -Vector3.UnitZ);
    }

    /// <summary>
    /// Makes eight dark stripes around the melon, bent along v by the inner sine. Eight being a
    /// whole number, the pattern closes where u goes from 1 to 0. The threshold of 0.25 keeps dark
    /// stripes narrower than light ones.
    /// </summary>
    static Color GetRindColor(float u, float v) =>
        MathF.Sin(u * MathF.Tau * 8 + 0.7f * MathF.Sin(v * 17)) > 0.25f ? Hex("#24704A") : Hex("#6FC25C");

    public Props Melon(float radius)
    {
        // The centre at 0.95 radii sinks the melon slightly into the ground. The tilt is between
        // 10 and 38, as the upper bound of Next is excluded.
        Sphere(new(0, radius * 0.95f, 0), radius, tilt: 24 + random.Next(-14, 15), GetRindColor);
        return Cylinder(new(0, radius * 1.9f, -radius * 0.35f), 0.045f, 0.24f, "#5A7A3A", new(30, 0, 20));
    }

    public Props HalfMelon(float radius)
    {
        // Shell, cut face and seeds share this tilt and centre; the negative angle turns the cut
        // face towards the viewer.
        const float tilt = -42;
        var rotation = Matrix4x4.CreateRotationX(tilt * MathF.PI / 180);
        var at = new Vector3(0, radius * 0.85f, 0);
        Sphere(at, radius, tilt, GetRindColor, visiblePart: 0.5f);
        // The cut face is a disc with v as distance from the centre: red flesh to 0.83, a pale
        // ring to 0.93, then rind. It lies 0.01 radii above the shell's edge, and the seeds at
        // 0.03 lie above it.
        CurvedSurface(
            columnCount: 40,
            rowCount: 20,
            (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                return at + Vector3.Transform(new Vector3(sin * v, 0.01f, cos * v) * radius, rotation);
            },
            (_, v) =>
                v > 0.93f ? Hex("#2F8050")
                : v > 0.83f ? Hex("#F4FFDC")
                : Color.Lerp(Hex("#FF6A62"), Hex("#F0444C"), v),
            facing: Vector3.UnitY);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            var distance = i % 2 == 0 ? 0.58f : 0.34f;
            Ellipsoid(at + Vector3.Transform(new Vector3(sin * distance, 0.03f, cos * distance) * radius, rotation),
                new(0.07f, 0.05f, 0.11f), "#3A1B2E");
        }
        return this;
    }

    public Props SandDojo()
    {
        const string sandColor = "#E8AE62", lightSandColor = "#FFD690", darkSandColor = "#CF9450";
        Ellipsoid(new(0, 0, 0), new(4.6f, 0.7f, 2.6f), darkSandColor);
        Box(new(0, 0.6f, 0), new(2.5f, 0.9f, 1.5f), sandColor);
        foreach (var x in new[] { -0.9f, -0.45f, 0.45f, 0.9f })
            Box(new(x, 0.6f, -0.76f), new(0.12f, 0.9f, 0.1f), lightSandColor);
        Box(new(0, 0.5f, -0.77f), new(0.5f, 0.7f, 0.06f), "#9A6438");
        Add(PagodaRoof, new(0, 1.36f, 0), new(2.7f, 0.9f, 2.0f), Hex(lightSandColor), new(0, 45, 0),
            bottomBrightness: 0.5f);
        Box(new(0, 1.6f, 0), new(1.15f, 0.6f, 0.9f), sandColor);
        Box(new(0, 1.6f, -0.47f), new(0.3f, 0.34f, 0.05f), "#9A6438");
        Add(PagodaRoof, new(0, 2.14f, 0), new(1.5f, 0.8f, 1.3f), Hex(lightSandColor), new(0, 45, 0),
            bottomBrightness: 0.5f);
        // Corners are relative to the flag's centre and scaled by its size. On the towers the left
        // edge is at 0.2 - 0.8 * 0.26, about 0, which is the pole.
        Vector2[] flagCorners = [new(-0.8f, 0.7f), new(1, 0), new(-0.8f, -0.7f)];
        foreach (var side in new[] { -1, 1 })
        {
            // The negative height flips the tapered mesh, so its other end is on top.
            var upsideDownSize = new Vector3(0.95f, -1.1f, 0.95f);
            Add(TaperedCylinder, new(side * 1.75f, 0.62f, -0.2f), upsideDownSize, Hex(sandColor));
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
                Box(new(side * 1.75f + sin * 0.27f, 1.24f, -0.2f + cos * 0.27f), new(0.17f, 0.18f, 0.17f),
                    lightSandColor);
            }
            Cylinder(new(side * 1.75f, 1.6f, -0.2f), 0.025f, 0.8f, "#FFF3DC");
            FlatShape(new(side * 1.75f + 0.2f, 1.82f, -0.2f), 0.26f, Hex(side < 0 ? "#F2604C" : "#3FA9C8"), angle: 0,
                flagCorners);
        }
        Cylinder(new(0, 2.75f, 0), 0.03f, 0.7f, "#FFF3DC");
        return FlatShape(new(0.26f, 2.9f, 0), 0.32f, Hex("#F2604C"), angle: 0, flagCorners);
    }

    /// <summary>
    /// Divides the ball into six sectors. The factor 5.999 keeps u 1 in sector 5 instead of
    /// starting a seventh. At least one colour is needed, and those after the sixth don't appear.
    /// </summary>
    public Props BeachBall(float radius, params string[] colors) =>
        Sphere(new(0, radius, 0), radius, tilt: 34, (u, _) => Hex(colors[(int)(u * 5.999f) % colors.Length]));

    public Props MarketStall(string firstColor, string secondColor)
    {
        foreach (var (x, z) in new[] { (-1.5f, -0.8f), (1.5f, -0.8f), (-1.5f, 0.8f), (1.5f, 0.8f) })
            Cylinder(new(x, 1.2f, z), 0.08f, 2.4f, "#FFF3DC");
        Box(new(0, 0.55f, -0.8f), new(3.2f, 1.1f, 0.3f), "#F0B070")
            .Box(new(0, 1.12f, -0.85f), new(3.4f, 0.12f, 0.6f), "#FFF3DC");
        // Eight stripes, each 0.46 wide, are centred by the 3.5. They slope down to the front,
        // ending near y 2.06 and z -1.32, where the ellipsoids form a scalloped edge.
        for (var i = 0; i < 8; i++)
        {
            var (x, color) = ((i - 3.5f) * 0.46f, i % 2 == 0 ? firstColor : secondColor);
            Box(new(x, 2.45f, -0.35f), new(0.46f, 0.09f, 2.1f), color, new(-22, 0, 0))
                .Ellipsoid(new(x, 2.04f, -1.34f), new(0.46f, 0.42f, 0.1f), color);
        }
        for (var i = 0; i < 5; i++)
            Add(TaperedCylinder, new((i - 2) * 0.6f, 1.32f, -0.9f), new(0.34f, 0.3f, 0.34f), Hex("#FFFFFF"))
                .Ellipsoid(new((i - 2) * 0.6f, 1.56f, -0.9f), new(0.36f, 0.42f, 0.36f),
                    i % 3 == 0 ? "#FF8AA0" : i % 3 == 1 ? "#9BE6FF" : "#FFE27A");
        return this;
    }

    public Props FlagRope(Vector3 from, Vector3 to, float sag, int count, params string[] colors)
    {
        // The term 4t(1 - t) is 0 at both ends and 1 in the middle, so the rope hangs exactly sag
        // below the straight line there.
        Vector3 GetPoint(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, sag * 4 * t * (1 - t), 0);
        for (var i = 0; i < 40; i++)
        {
            var (start, end) = (GetPoint(i / 40f), GetPoint((i + 1) / 40f));
            // Pieces are 5% longer than their span, to close the joints. The 90 degrees lay the
            // upright cylinder along x; the angle ignores z, so the ends should differ little in
            // it.
            Cylinder((start + end) / 2, 0.03f, (end - start).Length() * 1.05f, "#FFF8EA",
                new(0, 0, 90 + MathF.Atan2(end.Y - start.Y, end.X - start.X) * 180 / MathF.PI));
        }
        // Each flag sits in the middle of its share: four flags hang at t 0.125, 0.375, 0.625 and
        // 0.875. Lowering it by 0.24, which is 0.8 * 0.3, puts its top edge on the rope.
        for (var i = 0; i < count; i++)
            FlatShape(GetPoint((i + 0.5f) / count) - new Vector3(0, 0.24f, 0), 0.3f, Hex(colors[i % colors.Length]),
                angle: i % 3 * 5 - 5, [new(-0.9f, 0.8f), new(0.9f, 0.8f), new(0, -1)]);
        return this;
    }

    public Props Islet()
    {
        Ellipsoid(default, new(6, 1, 3), "#F2D9A0")
            .Ellipsoid(new(-0.6f, 0.6f, 0), new(3.4f, 2.2f, 2), "#5FB07A")
            .Ellipsoid(new(1.1f, 0.4f, 0), new(2.4f, 1.5f, 2), "#7CC488")
            .Ellipsoid(new(-0.2f, 1.2f, 0), new(1.8f, 1.6f, 1.6f), "#8AD08A");
        return this;
    }

    public Props SailingBoat(string firstSailColor, string secondSailColor)
    {
        Ellipsoid(new(0, 0.1f, 0), new(2.4f, 0.8f, 0.9f), "#B8644A").Cylinder(new(0, 1.6f, 0), 0.06f, 3, "#FFF3DC");
        // The sails' straight edges, at about x 0.08 and -0.1, leave room for the mast between
        // them.
        FlatShape(new(0.62f, 1.5f, 0), 1.2f, Hex(firstSailColor), angle: 0,
            [new(-0.45f, 1.1f), new(0.7f, -0.75f), new(-0.45f, -0.75f)]);
        return FlatShape(new(-0.5f, 1.35f, 0), 1, Hex(secondSailColor), angle: 0,
            [new(0.4f, 0.9f), new(0.4f, -0.7f), new(-0.6f, -0.7f)]);
    }
}
