/*
 * Puts the table into the scene: a striped or plain body swept around the edge, a flat cloth with
 * a painted texture, and two drums. Build creates the materials and hands each mesh to
 * AddSceneObject, while everything small goes through one Props object that AddDrum and
 * arena.DecorateTableEdge fill in turn before it is shown. Body and cloth both take their points
 * from ArenaLayout.TableEdge, which keeps them in line with each other.
 */
namespace Korvu.Arenas;

/// <summary>Builds the table, and the drums on which the players' Korvu stand.</summary>
static class TableBuilder
{
    static readonly Mesh DiscMesh =
        Shapes.Lathe("Disc", segmentCount: 40, [new(0, 0.5f), new(1, 0.5f), new(1, -0.5f)]);
    /// <summary>
    /// The three meshes are one unit high or less and about one unit in radius, so the scale that
    /// AddDrum passes is close to the real size.
    /// </summary>
    static readonly Mesh DrumMesh = Shapes.Lathe(
        "Drum",
        segmentCount: 48,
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
    static readonly Mesh DrumTopMesh =
        Shapes.Lathe("Drum top", segmentCount: 48, [new(0, 0.5f), new(0.97f, 0.5f), new(1, 0)]);

    static readonly (Vector3 Position, float Radius)[] Drums =
        [(new(-7.35f, -0.3f, -3.9f), 1.7f), (new(7.5f, -0.2f, 4), 1.5f)];

    public static void Build(Arena arena, Material baseMaterial, int layer)
    {
        var tableBodyMaterial = baseMaterial.Clone();
        (tableBodyMaterial.OutlineWidth, tableBodyMaterial.IsTwoSided, tableBodyMaterial.Shadow) =
            (0.03f, true, ShadowMode.None);
        tableBodyMaterial.Set("_Gloss", 0.5f);
        AddSceneObject("Table", CreateTableBody(arena.TableColors), tableBodyMaterial);

        var texture = Texture.Paint("Cloth", ClothPainter.Width, ClothPainter.Height,
            canvas => ClothPainter.Paint(canvas, arena.TableCloth));
        AddSceneObject(
            "Cloth", CreateCloth(), new Material("Cloth", Shader.Unlit)
            {
                MainTexture = texture,
                Shadow = ShadowMode.Receive,
                IsTwoSided = true,
            });

        // A fresh copy of the base material, so the props do not take over the gloss and outline
        // of the table body.
        var shadowlessMaterial = baseMaterial.Clone();
        shadowlessMaterial.Shadow = ShadowMode.None;
        var props = new Props(shadowlessMaterial).At(x: 0, z: 0, y: 0);
        foreach (var (position, radius) in Drums)
            AddDrum(props, arena, position, radius);
        arena.DecorateTableEdge(props, arena.TableColors);
        props.Show(layer);

        void AddSceneObject(string name, Mesh mesh, Material material) =>
            new SceneObject(name) { Layer = layer }
                .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
    }

    /// <summary>
    /// Joins the profile points, listed from the inner rim outwards and then down, into strips
    /// around the table. Points between two strips are added twice, once for each, so that each
    /// strip can have its own normals.
    /// </summary>
    static Mesh CreateTableBody(TableColors colors)
    {
        var (bodyColor, highlightColor, sideColor, metalColor) = (
            Color.Parse(colors.Body), Color.Parse(colors.Highlight), Color.Parse(colors.Side),
            Color.Parse(colors.Metal));
        (float Outwards, float Y, Color Color)[] profile =
        [
            (-0.42f, 0, highlightColor),
            (-0.36f, 0.13f, highlightColor),
            (-0.26f, 0.19f, highlightColor),
            (-0.05f, 0.19f, bodyColor),
            (0.08f, 0.1f, bodyColor),
            (0.1f, -0.02f, bodyColor),
            (0.1f, -0.1f, metalColor),
            (0.1f, -0.18f, metalColor),
            (0.02f, -0.22f, bodyColor),
            (-0.02f, -0.85f, sideColor),
            (0.12f, -0.9f, bodyColor),
            (0.12f, -1.05f, bodyColor),
            (-0.3f, -1.2f, sideColor),
            (-0.5f, -1.6f, sideColor),
        ];
        const int segmentCount = 480;
        var mesh = new Mesh("Table");
        for (var ring = 0; ring < profile.Length - 1; ring++)
            for (var i = 0; i <= segmentCount; i++)
                foreach (var pointIndex in (ReadOnlySpan<int>)[ring, ring + 1])
                {
                    var (outwards, y, color) = profile[pointIndex];
                    // With 480 segments, i * 24 / segmentCount is i / 20 rounded down, so stripes
                    // are 20 segments wide with equal spaces between them. The count of 24 must
                    // stay even, or the colours at i = 480 and i = 0 would differ where the ring
                    // closes.
                    if (colors.StripeColor is { } stripeColor && pointIndex < 6 && i * 24 / segmentCount % 2 == 0)
                        color = pointIndex < 2
                            ? Color.Lerp(Color.Parse(stripeColor), Color.White, 0.25f)
                            : Color.Parse(stripeColor);
                    var edgePosition = i / (float)segmentCount;
                    // Takes the direction along the edge from half a segment before to half a
                    // segment after. At the two ends this asks TableEdge for positions just below
                    // 0 and just above 1.
                    var tangent = ArenaLayout.TableEdge(edgePosition + 0.5f / segmentCount, outwards, y)
                        - ArenaLayout.TableEdge(edgePosition - 0.5f / segmentCount, outwards, y);
                    // Both points of a strip share this direction, so the light changes smoothly
                    // along the table but sharply from one strip to the next.
                    var profileDirection =
                        ArenaLayout.TableEdge(edgePosition, profile[ring + 1].Outwards, profile[ring + 1].Y)
                        - ArenaLayout.TableEdge(edgePosition, profile[ring].Outwards, profile[ring].Y);
                    var vertexIndex = mesh.AddVertex(
                        new Vertex(ArenaLayout.TableEdge(edgePosition, outwards, y),
                            Vector3.Normalize(Vector3.Cross(tangent, profileDirection)))
                        { Color = color });
                    // Waits for the second vertex of a pair, and skips the first pair, which has
                    // nothing before it to join. Index 3, for example, completes the first quad
                    // with the triangles 0, 2, 1 and 2, 3, 1.
                    if (i == 0 || vertexIndex % 2 == 0)
                        continue;
                    mesh.AddTriangle(vertexIndex - 3, vertexIndex - 1, vertexIndex - 2);
                    mesh.AddTriangle(vertexIndex - 1, vertexIndex, vertexIndex - 2);
                }
        // Must follow the loops, since it needs all vertices: those at the same place in two
        // strips have different normals, which would pull an outline apart.
        mesh.PreventGapsInOutline();
        return mesh;
    }

    static Mesh CreateCloth()
    {
        const int segmentCount = 480;
        var mesh = new Mesh("Cloth");
        mesh.AddVertex(new Vertex(default, Vector3.UnitY, new(0.5f, 0.5f)));
        for (var i = 0; i <= segmentCount; i++)
        {
            var point = ArenaLayout.TableEdge(i / (float)segmentCount, outwards: -0.36f);
            // Maps the table's full width and depth to 0 to 1. Z is turned round, so the far edge,
            // with the largest Z, is at the top of the texture, as in ClothPainter's picture.
            mesh.AddVertex(new Vertex(point, Vector3.UnitY,
                new(0.5f + point.X / (2 * ArenaLayout.TableHalfWidth),
                    0.5f - point.Z / (2 * ArenaLayout.TableHalfDepth))));
            if (i > 0)
                mesh.AddTriangle(0, i + 1, i);
        }
        return mesh;
    }

    static void AddDrum(Props props, Arena arena, Vector3 position, float radius)
    {
        var (cloth, tableColors) = (arena.TableCloth, arena.TableColors);
        // The mesh is one unit high, so at 1.2 high and 0.62 down the body reaches from 1.22 to
        // 0.02 below the position. The drum top closes the rest.
        props.Add(
            DrumMesh,
            position with
            {
                Y = position.Y - 0.62f,
            },
            new(radius, 1.2f, radius),
            Color.Parse(tableColors.StripeColor is null ? tableColors.Body : tableColors.Side),
            bottomBrightness: 0.4f);
        props.Add(DrumTopMesh, position with { Y = position.Y - 0.03f }, new(radius * 0.93f, 0.08f, radius * 0.93f),
            Color.Parse(cloth.MainColor), bottomBrightness: 1);
        // Listed from large to small with rising heights: each disc must lie above the last, or
        // the two would flicker or hide each other.
        foreach (var (relativeRadius, offsetY, color) in new[]
        {
            (0.84f, 0.012f, cloth.LineColor),
            (0.79f, 0.018f, cloth.MainColor),
            (0.74f, 0.024f, cloth.LineColor),
            (0.72f, 0.03f, cloth.CenterColor),
        })
            props.Add(DiscMesh, position with { Y = position.Y + offsetY },
                new(radius * relativeRadius, 0.012f, radius * relativeRadius),
                Color.Parse(color), bottomBrightness: 1);
        for (var i = 0; i < 22; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 22);
            // At this height the drum's side is at about 0.967 of the radius, so studs centred at
            // 0.98 are sunk almost halfway into it.
            props.Ellipsoid(position + new Vector3(cos * radius * 0.98f, -0.3f, sin * radius * 0.98f), new(0.17f),
                tableColors.Metal);
        }
    }
}
