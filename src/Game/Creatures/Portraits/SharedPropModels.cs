/*
 * Builds 3D models from distance functions, which are negative inside a shape and positive
 * outside. Each method fills a Sculpture with coloured solids, recolours parts of the surface with
 * Paint where needed, and ends with Build for the common Anatomy.Rig. Y points up, and the front
 * of the drum, lute and bell lies at negative Z. Box sizes and cylinder heights are halves,
 * measured from the centre. No method keeps its result, so a caller that needs a model again
 * should hold on to the mesh.
 */
using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Models of objects that appear both on cards and in other pictures.</summary>
static class SharedPropModels
{
    /// <summary>Every part of a model needs a bone, even if it never moves.</summary>
    const string Bone = "Hips";

    static readonly Color Red = Color.Parse("#E2503F"), Cream = Color.Parse("#FFF0CF"), Gold = Color.Parse("#FFC93C"),
        Wood = Color.Parse("#9A5A40");

    public static Mesh Drum()
    {
        // The barrel is an ellipsoid cut flat at Z = ±0.36. Its radius there is 0.66 * sqrt(1 -
        // (0.36 / 0.62)²), about 0.54, so the drumhead of radius 0.53 just fits on the cut.
        DistanceFunction body = Solids.Ellipsoid(new(0, 0.72f, 0), new(0.66f, 0.66f, 0.62f))
            .Within(static p => MathF.Abs(p.Z) - 0.36f, 0.03f);
        // Turning brings the cylinder's axis from Y to Z. The front face ends up at Z = -0.35 -
        // 0.05 = -0.40, which FrontOnly relies on.
        var drumhead = Solids.Cylinder(default, 0.53f, 0.53f, 0.05f, 0.03f).Turned(default, x: 90)
            .MovedBy(new(0, 0.72f, -0.35f));
        var drum = new Sculpture("Drum", meshCellSize: 0.016f) { MaxTriangleSideAtColorBorders = 0.008f }
            .Add(Bone, Red, body)
            .Add(Bone, Cream, drumhead)
            .Paint(Red, static p => FrontOnly(p, PaintedRing(p)))
            .Paint(Red, static p => FrontOnly(p, PaintedPaw(p)));
        // The studs are 20 degrees apart. At Z = -0.31 the barrel's radius is about 0.57, so at
        // that distance from the axis they sit half sunk in its surface.
        for (var i = 0; i < 18; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 18);
            drum.Add(Bone, Gold, Solids.Ball(new(cosine * 0.57f, 0.72f + sine * 0.57f, -0.31f), 0.042f));
        }
        return drum.Add(Bone, Wood, Solids.Box(new(0.42f, 0.12f, 0), new(0.09f, 0.16f, 0.4f), 0.03f).OnBothSides())
            .Add(Bone, Wood, Solids.Box(new(0, 0.05f, -0.3f), new(0.62f, 0.06f, 0.07f), 0.03f))
            .Add(Bone, Color.Parse("#F3C98E"),
                Solids.Capsule(new(-0.35f, 0.2f, -0.62f), new(0.5f, 1.28f, -0.55f), 0.05f))
            .Add(Bone, Cream, Solids.Ball(new(0.5f, 1.28f, -0.55f), 0.09f)).Build(Anatomy.Rig);

        static float PaintedRing(Vector3 p) => MathF.Abs(new Vector2(p.X, p.Y - 0.72f).Length() - 0.36f) - 0.022f;

        // Min joins the circles into one shape. Abs(p.X) mirrors the toes, so two circles give
        // four toes above the large pad.
        static float PaintedPaw(Vector3 p) => MathF.Min(new Vector2(p.X, p.Y - 0.67f).Length() - 0.13f, MathF.Min(
            new Vector2(MathF.Abs(p.X) - 0.17f, p.Y - 0.8f).Length() - 0.055f,
            new Vector2(MathF.Abs(p.X) - 0.065f, p.Y - 0.88f).Length() - 0.058f));

        // Adding 1 outweighs the most negative distance of the ring or paw, -0.13, so nothing
        // behind Z = -0.38 is painted. Without it, the patterns would run through the drum and
        // also show on its back.
        static float FrontOnly(Vector3 p, float distance) => distance + (p.Z > -0.38f ? 1 : 0);
    }

    public static Mesh Lute()
    {
        var (neckColor, stringColor) = (Color.Parse("#7A3F46"), Color.White);
        var lute = new Sculpture("Lute", meshCellSize: 0.015f) { MaxTriangleSideAtColorBorders = 0.008f }
            .Add(Bone, Color.Parse("#B5683C"), Solids.Box(new(0, 0.42f, 0), new(0.42f, 0.4f, 0.13f), 0.12f))
            .Add(Bone, Cream, Solids.Box(new(0, 0.42f, -0.1f), new(0.35f, 0.33f, 0.06f), 0.05f))
            .Add(Bone, neckColor, Solids.Capsule(new(0, 0.7f, -0.06f), new(0, 1.62f, -0.06f), 0.062f, 0.055f))
            .Add(Bone, neckColor, Solids.Box(new(0, 1.68f, -0.03f), new(0.085f, 0.15f, 0.06f), 0.04f));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-0.17f, 1.62f), (0.17f, 1.68f), (-0.17f, 1.76f)])
            lute.Add(Bone, Gold, Solids.Capsule(new(0, y, -0.03f), new(x, y, -0.03f), 0.03f, 0.045f));
        lute.Add(Bone, Red, Solids.Box(new(0, 0.22f, -0.17f), new(0.13f, 0.03f, 0.03f), 0.015f));
        // The strings converge from 0.05 beside the middle to 0.03 at the top. They are only 0.022
        // thick, so a much coarser mesh grid could lose them.
        foreach (var x in (ReadOnlySpan<float>)[-0.05f, 0, 0.05f])
            lute.Add(Bone, stringColor, Solids.Capsule(new(x, 0.2f, -0.185f), new(x * 0.6f, 1.6f, -0.14f), 0.011f));
        return lute.Build(Anatomy.Rig);
    }

    /// <summary>
    /// The painted opening is a slit 0.07 wide that runs down from a round hole at height 0.36.
    /// Adding 1 where Z is positive keeps it off the back.
    /// </summary>
    public static Mesh Bell() => new Sculpture("Bell", meshCellSize: 0.015f) { MaxTriangleSideAtColorBorders = 0.008f }
        .Add(Bone, Gold, Solids.Ball(new(0, 0.55f, 0), 0.5f))
        .Add(Bone, Color.Parse("#FFE08A"), Solids.Cylinder(new(0, 0.58f, 0), 0.535f, 0.535f, 0.05f, 0.04f))
        .Paint(Color.Parse("#6A3420"), static p => MathF.Min(MathF.Max(MathF.Abs(p.X) - 0.035f, p.Y - 0.36f),
            new Vector2(p.X, p.Y - 0.36f).Length() - 0.085f) + (p.Z > 0 ? 1 : 0))
        .Add(Bone, Gold, Solids.Ring(default, 0.1f, 0.035f).Turned(default, x: 90).MovedBy(new(0, 1.1f, 0)))
        .Add(Bone, Red, Solids.Ellipsoid(default, new(0.24f, 0.13f, 0.1f)).Turned(default, z: 24)
            .MovedBy(new(0.22f, 1.12f, -0.12f)).OnBothSides())
        .Add(Bone, Color.Parse("#D8382F"), Solids.Ball(new(0, 1.08f, -0.16f), 0.1f))
        .Add(Bone, Red, Solids.Capsule(new(0.04f, 1.02f, -0.2f), new(0.2f, 0.78f, -0.5f), 0.05f, 0.07f).OnBothSides())
        .Build(Anatomy.Rig);

    public static Mesh Hammer()
    {
        var head = Solids.Box(new(0, 0.74f, 0), new(0.34f, 0.17f, 0.17f), 0.05f);
        // Both paints use the head grown by 0.02, so that its surface lies clearly inside the
        // painted region. One is limited to bands where |X| is 0.17 to 0.23, the other to the ends
        // beyond 0.31; the head reaches 0.34.
        return new Sculpture("Hammer", meshCellSize: 0.014f) { MaxTriangleSideAtColorBorders = 0.008f }
            .Add(Bone, Color.Parse("#C08048"), Solids.Capsule(new(0, -0.32f, 0), new(0, 0.72f, 0), 0.045f, 0.05f))
            .Add(Bone, Color.Parse("#8FA2C4"), head)
            .Paint(Color.Parse("#F2B544"),
                head.GrownBy(0.02f).Within(static p => MathF.Abs(MathF.Abs(p.X) - 0.2f) - 0.03f))
            .Paint(Color.Parse("#E0EAF8"), head.GrownBy(0.02f).Within(static p => 0.31f - MathF.Abs(p.X)))
            .Build(Anatomy.Rig);
    }

    public static Mesh Anvil()
    {
        var (ironColor, footColor) = (Color.Parse("#6E7FA4"), Color.Parse("#5A6A90"));
        // The top reaches Y = 0.86 + 0.17 = 1.03, so the paint limited to Y > 0.99 lightens just
        // its upper face and edge.
        var top = Solids.Box(new(0, 0.86f, 0), new(0.72f, 0.17f, 0.34f), 0.05f);
        var glowingIron = Solids.Box(new(0.05f, 1.07f, 0), new(0.34f, 0.035f, 0.22f), 0.03f);
        return new Sculpture("Anvil", meshCellSize: 0.016f) { MaxTriangleSideAtColorBorders = 0.008f }
            .Add(Bone, ironColor, top)
            .Add(Bone, ironColor, Solids.Capsule(new(-0.6f, 0.88f, 0), new(-1.18f, 0.96f, 0), 0.15f, 0.03f))
            .Add(Bone, footColor, Solids.Box(new(0, 0.6f, 0), new(0.3f, 0.2f, 0.22f), 0.05f))
            .Add(Bone, footColor, Solids.Box(new(0, 0.36f, 0), new(0.55f, 0.1f, 0.32f), 0.05f))
            .Paint(Color.Parse("#C6D4EC"), top.GrownBy(0.02f).Within(static p => 0.99f - p.Y))
            .Add(Bone, Gold, glowingIron)
            .Add(Bone, Color.Parse("#B8703F"), Solids.Cylinder(new(0, 0.1f, 0), 0.78f, 0.74f, 0.17f, 0.04f))
            .Add(Bone, Color.Parse("#F2B544"), Solids.Cylinder(new(0, 0.12f, 0), 0.795f, 0.775f, 0.04f, 0.01f))
            .Build(Anatomy.Rig);
    }

    public static Mesh Can()
    {
        // The red label has a radius of 0.3, more than the can's 0.24, so it goes all the way
        // round. Its half height of 0.14 out of 0.25 leaves both ends pale.
        var can = new Sculpture("Can", meshCellSize: 0.012f) { MaxTriangleSideAtColorBorders = 0.007f }
            .Add(Bone, Color.Parse("#E8EEF4"), CanShape(0.24f, 0.25f))
            .Paint(Red, CanShape(0.3f, 0.14f));
        // The rims are placed first and then turned about the origin, which carries them along the
        // tilted axis to the can's ends. The angle must match the one in CanShape.
        foreach (var y in (ReadOnlySpan<float>)[-0.23f, 0.23f])
            can.Add(Bone, Color.Parse("#B8C6D8"), Solids.Ring(new(0, y, 0), 0.235f, 0.025f).Turned(default, z: 68));
        return can.Build(Anatomy.Rig);

        static DistanceFunction CanShape(float radius, float halfHeight) =>
            Solids.Cylinder(default, radius, radius, halfHeight, 0.03f).Turned(default, z: 68);
    }
}
