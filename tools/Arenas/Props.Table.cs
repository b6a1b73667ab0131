namespace Korvu.Arenas;

sealed partial class Props
{
    static Mesh Turned(string name, params Vector2[] line) => Shapes.Lathe(name, 28, line);

    static readonly Mesh Bough = Shapes.Lathe(
        "Bough", 10,
        [new(0, 0.5f), new(0.14f, 0.3f), new(0.34f, -0.1f), new(0.5f, -0.42f), new(0.46f, -0.5f), new(0, -0.36f)]);
    static readonly Mesh BellBody = Turned(
        "Bell", new(0, 0.5f), new(0.2f, 0.49f), new(0.33f, 0.4f), new(0.38f, 0.2f), new(0.4f, -0.2f),
        new(0.44f, -0.4f), new(0.5f, -0.5f),
        new(0.5f, -0.5f), new(0.42f, -0.5f), new(0.38f, -0.3f));
    static readonly Mesh Dish = Turned(
        "Dish", new(0.44f, 0.3f), new(0.47f, 0.5f), new(0.5f, 0.5f), new(0.5f, 0.46f),
        new(0.47f, 0.1f), new(0.36f, -0.24f),
        new(0.22f, -0.38f), new(0.22f, -0.38f), new(0.24f, -0.5f), new(0, -0.5f));
    static readonly Mesh Flame = Turned(
        "Flame", new(0, 0.5f), new(0.08f, 0.24f), new(0.3f, -0.08f), new(0.34f, -0.28f),
        new(0.2f, -0.46f), new(0, -0.5f));
    static readonly Mesh Kettle = Turned(
        "Kettle", new(0.44f, 0.2f), new(0.46f, 0.48f), new(0.5f, 0.5f), new(0.53f, 0.47f),
        new(0.5f, 0.42f), new(0.5f, 0.42f),
        new(0.49f, -0.36f), new(0.43f, -0.5f), new(0, -0.5f));
    static readonly Mesh Slice = Turned(
        "Slice", new(0, 0.5f), new(0.94f * 0.5f, 0.5f), new(0.5f, 0.4f), new(0.5f, -0.4f),
        new(0.94f * 0.5f, -0.5f), new(0, -0.5f));
    static readonly Mesh Bottle = Turned(
        "Bottle", new(0, 0.5f), new(0.15f, 0.5f), new(0.16f, 0.3f), new(0.2f, 0.2f), new(0.46f, 0.02f),
        new(0.5f, -0.1f), new(0.5f, -0.46f),
        new(0.45f, -0.5f), new(0, -0.5f));

    public Props Snow(Vector3 at, Vector3 size) => Add(Smooth, at, size, C("#EEEDFB"), default, 0.3f);

    static readonly Mesh Smooth = Shapes.Ball(24);

    // ---- Sides of the table. Only its front half is seen.

    public Props RopeAndStuds(Timber timber)
    {
        for (var i = 0; i < 36; i++)
            Egg(Sight.Edge(0.5f + (i + 0.5f) / 72, 0.06f, -0.36f), new(0.17f), timber.Metal);
        return Rope(-0.62f, 0.05f, timber.Rope.Light, timber.Rope.Dark);
    }

    Props Rope(float y, float beyond, string light, string dark)
    {
        for (var i = 0; i < 240; i++)
            Add(Leaf, Sight.Edge(0.5f + i / 480f, beyond, y), new(0.175f, 0.2f, 0.175f),
                C(i % 3 == 0 ? dark : light), default, 0.5f);
        return this;
    }

    static float Along(float t)
    {
        var d = Sight.Edge(t + 0.002f) - Sight.Edge(t - 0.002f);
        return -MathF.Atan2(d.Z, d.X) * 180 / MathF.PI;
    }

    /// <summary>Strips over and under each other, as on a steamer.</summary>
    public Props Plaited(string light, string dark)
    {
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 84; i++)
            {
                var (t, over) = (0.5f + (i + 0.5f) / 168, (i + row) % 2 == 0);
                Add(
                    Block, Sight.Edge(t, over ? 0.05f : 0.01f, -0.3f - row * 0.15f),
                    new(over ? 0.31f : 0.24f, 0.145f, 0.09f),
                    C(over ? light : dark), new(0, Along(t), 0), 0.55f);
            }
        return this;
    }

    /// <summary>Pieces of bamboo side by side, tied with a rope.</summary>
    public Props Canes(string light, string dark)
    {
        for (var i = 0; i < 126; i++)
        {
            var at = Sight.Edge(0.5f + (i + 0.5f) / 252, 0, -0.53f);
            Add(Post, at, new(0.19f, 0.64f, 0.19f), Color.Lerp(C(light), C(dark), chance.NextSingle()), default, 0.55f);
            Add(Post, at with { Y = -0.36f - i % 3 * 0.1f }, new(0.215f, 0.03f, 0.215f), C("#F0E69A"), default, 1);
        }
        Rope(-0.68f, 0.1f, "#F6DFAE", "#C98A58");
        return this;
    }
}
