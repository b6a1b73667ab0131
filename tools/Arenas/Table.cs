/*
 * Builds the table as two scene objects, a frame and a cloth, and collects the drums and the
 * arena's own decoration in one set of props. Build runs the whole job: CreateFrame and
 * CreateCloth follow the same edge from ArenaLayout.TableEdge in 480 steps, and AddDrum stacks
 * scaled copies of the three static meshes. The props are shown last, so new pieces must be added
 * before that call.
 */
namespace Korvu.Arenas;

/// <summary>
/// Builds the table, and the drums on which the players' creatures stand. Their shapes are the same in all arenas.
/// </summary>
static class Table
{
    static readonly Mesh Disc = Shapes.Lathe("Disc", 40, [new(0, 0.5f), new(1, 0.5f), new(1, -0.5f)]);
    static readonly Mesh Drum = Shapes.Lathe(
        "Drum",
        48,
        [
            new(0, 0.5f),
            new(0.96f, 0.5f),
            new(1, 0.46f),
            new(1, 0.36f),
            new(0.97f, 0.34f),
            new(0.94f, -0.3f),
            new(1.02f, -0.34f),
            new(1.05f, -0.5f),
        ]);
    static readonly Mesh DrumTop = Shapes.Lathe("Drum top", 48, [new(0, 0.5f), new(0.97f, 0.5f), new(1, 0)]);

    /// <summary>
    /// Y is the level of the drum's top, not of its middle: AddDrum hangs the body below it.
    /// </summary>
    static readonly (Vector3 Position, float Radius)[] DrumPositions = [(new(-7.35f, -0.3f, -3.9f), 1.7f),
        (new(7.5f, -0.2f, 4), 1.5f)];

    public static void Build(Arena arena, Material baseMaterial, int layer)
    {
        // Works on a copy, because the outline, gloss and two-sided settings are for the frame
        // only. The props further down start from the base material again.
        var frameMaterial = baseMaterial.Clone();
        (frameMaterial.OutlineWidth, frameMaterial.IsTwoSided, frameMaterial.Shadow) = (0.03f, true, ShadowMode.None);
        frameMaterial.Set("_Gloss", 0.5f);
        Show("Table", CreateFrame(arena.Table), frameMaterial);

        var texture = Texture.Paint("Cloth", ClothPainter.Width, ClothPainter.Height,
            canvas => ClothPainter.Paint(canvas, arena.Cloth));
        Show(
            "Cloth", CreateCloth(), new Material("Cloth", Shader.Unlit)
            {
                MainTexture = texture,
                Shadow = ShadowMode.Receive,
                IsTwoSided = true,
            });

        var shadowless = baseMaterial.Clone();
        shadowless.Shadow = ShadowMode.None;
        var props = new Props(shadowless).At(0, 0, y: 0);
        foreach (var (position, radius) in DrumPositions)
            AddDrum(props, arena, position, radius);
        arena.TableSide(props, arena.Table);
        props.Show(layer);

        void Show(string name, Mesh mesh, Material material) =>
            new SceneObject(name) { Layer = layer }
                .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
    }

    /// <summary>
    /// Sweeps the profile around the table, from the inner rim over the top and down the outside to
    /// the underside. Each two neighbouring profile points form a closed strip with its own
    /// vertices, so 14 points give 13 strips.
    /// </summary>
    static Mesh CreateFrame(TableColors colors)
    {
        var (body, highlight, shade, metal) = (
            Color.Parse(colors.Body), Color.Parse(colors.Highlight), Color.Parse(colors.Shade),
            Color.Parse(colors.Metal));
        (float Distance, float Y, Color Color)[] profile =
        [
            (-0.42f, 0, highlight),
            (-0.36f, 0.13f, highlight),
            (-0.26f, 0.19f, highlight),
            (-0.05f, 0.19f, body),
            (0.08f, 0.1f, body),
            (0.1f, -0.02f, body),
            (0.1f, -0.1f, metal),
            (0.1f, -0.18f, metal),
            (0.02f, -0.22f, body),
            (-0.02f, -0.85f, shade),
            (0.12f, -0.9f, body),
            (0.12f, -1.05f, body),
            (-0.3f, -1.2f, shade),
            (-0.5f, -1.6f, shade),
        ];
        const int steps = 480;
        var mesh = new Mesh("Table");
        for (var ring = 0; ring < profile.Length - 1; ring++)
            for (var i = 0; i <= steps; i++)
                foreach (var pointIndex in (ReadOnlySpan<int>)[ring, ring + 1])
                {
                    var (distance, y, color) = profile[pointIndex];
                    // Divides the way round into 24 parts of 20 steps and colours the even ones: i
                    // = 0 to 19 is banded, 20 to 39 is not. At i = 480 the part is 24, even again,
                    // so the last column matches the first. Only the first six profile points take
                    // the band, the inner two in a lighter tone.
                    if (colors.BandColor is { } band && pointIndex < 6 && i * 24 / steps % 2 == 0)
                        color = pointIndex < 2 ? Color.Lerp(Color.Parse(band), Color.White, 0.25f) : Color.Parse(band);
                    var progress = i / (float)steps;
                    var tangent = ArenaLayout.TableEdge(progress + 0.5f / steps, distance, y)
                        - ArenaLayout.TableEdge(progress - 0.5f / steps, distance, y);
                    var slope = ArenaLayout.TableEdge(progress, profile[ring + 1].Distance, profile[ring + 1].Y)
                        - ArenaLayout.TableEdge(progress, profile[ring].Distance, profile[ring].Y);
                    var index = mesh.AddVertex(
                        new Vertex(ArenaLayout.TableEdge(progress, distance, y),
                            Vector3.Normalize(Vector3.Cross(tangent, slope)))
                        { Color = color });
                    // Vertices come in pairs, and a strip adds 962 of them, so the second of a
                    // pair has an odd index in every strip. Triangles need a complete pair and the
                    // pair before it; at i = 0 they would reach back into the previous strip.
                    if (i == 0 || index % 2 == 0)
                        continue;
                    mesh.AddTriangle(index - 3, index - 1, index - 2);
                    mesh.AddTriangle(index - 1, index, index - 2);
                }
        mesh.SmoothOutline();
        return mesh;
    }

    static Mesh CreateCloth()
    {
        const int steps = 480;
        var mesh = new Mesh("Cloth");
        mesh.AddVertex(new Vertex(default, Vector3.UnitY, new(0.5f, 0.5f)));
        for (var i = 0; i <= steps; i++)
        {
            // The frame begins at -0.42, so the two overlap by 0.06 and no gap shows between them.
            var p = ArenaLayout.TableEdge(i / (float)steps, -0.36f);
            mesh.AddVertex(new Vertex(p, Vector3.UnitY,
                new(0.5f + p.X / (2 * ArenaLayout.TableHalfWidth), 0.5f - p.Z / (2 * ArenaLayout.TableHalfDepth))));
            // Vertex 0 is the middle and edge point i is vertex i + 1, so i = 1 gives the triangle
            // 0, 2, 1.
            if (i > 0)
                mesh.AddTriangle(0, i + 1, i);
        }
        return mesh;
    }

    static void AddDrum(Props props, Arena arena, Vector3 position, float radius)
    {
        var (cloth, colors) = (arena.Cloth, arena.Table);
        props.Add(
            Drum,
            position with
            {
                Y = position.Y - 0.62f,
            },
            new(radius, 1.2f, radius),
            Color.Parse(colors.BandColor is null ? colors.Body : colors.Shade),
            default,
            0.4f);
        props.Add(DrumTop, position with { Y = position.Y - 0.03f }, new(radius * 0.93f, 0.08f, radius * 0.93f),
            Color.Parse(cloth.BodyColor), default, 1);
        // Each disc is smaller and 0.006 higher than the one before, and so covers all but a ring
        // of it. For radius 1.7 the outermost ring is 0.05 x 1.7 = 0.085 wide.
        foreach (var (scale, height, color) in new[]
        {
            (0.84f, 0.012f, cloth.LineColor),
            (0.79f, 0.018f, cloth.BodyColor),
            (0.74f, 0.024f, cloth.LineColor),
            (0.72f, 0.03f, cloth.MiddleColor),
        })
            props.Add(Disc, position with { Y = position.Y + height }, new(radius * scale, 0.012f, radius * scale),
                Color.Parse(color), default, 1);
        for (var i = 0; i < 22; i++)
        {
            var (s, c) = MathF.SinCos(i * MathF.Tau / 22);
            props.Ellipsoid(position + new Vector3(c * radius * 0.98f, -0.3f, s * radius * 0.98f), new(0.17f),
                colors.Metal);
        }
    }
}
