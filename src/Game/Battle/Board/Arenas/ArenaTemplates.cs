using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Engine.Storage;
using Korvu.Game;
using Korvu.Game.Audio;

namespace Korvu.Environment;

/// <summary>
/// The arenas of the game. Everything that never moves is a single picture. The camera looks straight down on the
/// board, and one unit corresponds to 100 pixels on a screen with a height of 1080.
/// </summary>
static class ArenaTemplates
{
    const float FieldOfView = 32, PointsPerUnit = 100;

    /// <summary>The positions of spectators beside the table, for arenas with streets.</summary>
    static readonly Spectators.Position[] StreetSeats =
    [
        .. new[] { -7.02f, -5.93f, -4.84f, 3.75f, 6.77f }.Select(x => new Spectators.Position(x, 2.92f, 1.16f)),
        .. new[] { -6.38f, -5.31f, 3.16f, 4.23f }.Select(x => new Spectators.Position(x, 3.02f, 1.14f)),
    ];

    /// <summary>The positions of spectators in front of a stage.</summary>
    static readonly Spectators.Position[] StageSeats = [.. Enumerable.Range(0, 8)
        .Select(i => new Spectators.Position(-8.26f + i * 2.37f, i % 2 == 0 ? -6.89f : -6.72f, 2.72f))];

    public static EnvironmentSettings Settings { get; } = new()
    {
        environments =
        [
            Arena<ENV_Dozid>(EnvironmentId.Dozid, "terrace", "#AD8AC7", "#99734D",
                AirParticles.Petals, AddBell, StreetSeats),
            Arena<ENV_Island>(EnvironmentId.Island, "beach", "#B8A8D6", "#66664D", AirParticles.Bubbles),
            Arena<ENV_SnowyMountain>(EnvironmentId.SnowyMountain, "snow", "#A8A3EB", "#4D2B24", AirParticles.Snow,
                guests: [new(-6.05f, 2.21f, 1.37f), new(7.16f, 2.16f, 1.21f)]),
            Arena<ENV_Space>(EnvironmentId.Space, "theatre", "#8F6BB3", "#E69940",
                AirParticles.Dust, guests: StageSeats),
            Arena<ENV_Egypt>(EnvironmentId.Egypt, "kitchen", "#BD8085", "#B36B29", AirParticles.Steam,
                guests: [new(-5.2f, 3.15f, 3.51f), new(7.02f, 3.23f, 3.23f)]),
            Arena<ENV_Lightning>(EnvironmentId.Lightning, "harbour", "#7580DB", "#E69E47",
                AirParticles.Sparks, guests: StreetSeats),
            Arena<ENV_TorviksBackyard>(EnvironmentId.TorviksBackyard, "dojo", "#B3859E", "#80421A", AirParticles.Dust),
            Arena<ENV_DozidGarden>(EnvironmentId.DozidGarden, "bamboo", "#85A8A8", "#808F38", AirParticles.Leaves,
                guests: [new(-6.25f, 2.39f, 1.3f), new(6.56f, 2.45f, 1.3f)]),
        ],
        cameraPrefab = new("Match Camera", root =>
        {
            root.Add<Camera>(camera =>
            {
                (camera.Near, camera.Far, camera.Mask) =
                    (1, 60,
                        ~(1u << Layers.OnTop | 1u << Layers.Lesson | 1u << Layers.UI | 1u << (int)KorvuLayerMasks.KorvuRender));
                (camera.TopColor, camera.BottomColor) = (Color.Black, Color.Black);
            });
            root.Add<Camera_Shake>();
        }),
        targetingCameraPrefab = new("On Top Camera", root => root.Add<Camera>(camera =>
            (camera.Near, camera.Far, camera.Depth, camera.Mask, camera.Background) =
                (1, 60, 1, 1u << Layers.OnTop, Background.EarlierCameras))),
        aspectRatioReference = new(16.1f, 9.14f),
    };

    /// <summary>
    /// Loads the picture for the next match on another thread, because the game would otherwise freeze.
    /// </summary>
    public static Task Prepare(int arena) => ArenaPicture.Prepare(Settings.environments[arena].Name);

    static Template Arena<T>(EnvironmentId id, string picture, string shade, string rim,
        Action<ParticleSystem> drift, Action<T>? more = null,
        IReadOnlyList<Spectators.Position>? guests = null)
        where T : EnvironmentArena, new() => new(picture, root =>
    {
        var arena = root.Add<T>(arena =>
        {
            (arena.environmentId, arena.FOV, arena.cameraAngle) = (id, FieldOfView, 90);
            // The light comes from the upper left, as in the pictures.
            (arena.lighting.TowardsLight, arena.lighting.ShadeColor, arena.lighting.RimColor) =
                (Vector3.Normalize(new(-0.5f, 0.62f, 0.6f)), Color.Parse(shade), Color.Parse(rim));
        });
        root.Add<Au_EnvironmentMusic>();
        root.Add<Au_EnvironmentAmbience>();
        root.Add<CombatDrums>();
        new SceneObject("Picture", root)
            .Add<ArenaPicture>(shown => (shown.Name, shown.Places) = (picture, guests ?? []));
        new SceneObject("Air", root) { LocalPosition = new(0, 2, 0) }.Add<ParticleSystem>(air =>
        {
            (air.Loops, air.IsPrewarmed, air.Order) = (true, true, Orders.Air);
            drift(air);
        });
        more?.Invoke(arena);
    });

    /// <summary>A small bell at the gate, for players who try everything.</summary>
    static void AddBell(ENV_Dozid arena)
    {
        var bell = new SceneObject("Bell", arena.Object) { LocalPosition = new(0.02f, 0.2f, 4.3f) };
        var shape = Shapes.Lathe("Bell", 24,
            [new(0, 0.5f), new(0.2f, 0.48f), new(0.33f, 0.3f), new(0.38f, -0.2f), new(0.5f, -0.5f), new(0.42f, -0.5f)]);
        var brass = new Material("Brass", Shader.Toon) { Color = Color.Parse("#E8A845"), Outline = 0.012f };
        brass.Set("_Gloss", 0.8f);
        new SceneObject("Body", bell) { LocalScale = new(0.34f), LocalAngles = new(78, 0, 0) }
            .Add<MeshRenderer>(made => (made.Mesh, made.Material) = (shape, brass));
        bell.Add<Engine.Colliders.BallCollider>(ball => ball.Radius = 0.3f);
        bell.Add<ENV_Dozid.Bell>(touched => touched.arena = arena);
    }

    /// <summary>
    /// The picture of an arena. It is mirrored beyond its edges, so that there are no gaps when the picture shakes.
    /// </summary>
    sealed class ArenaPicture : Component
    {
        static (string Name, Task<Texture> Picture)? prepared;

        public string Name { get; set; } = "";
        public IReadOnlyList<Spectators.Position> Places { get; set; } = [];

        public static Task Prepare(string name)
        {
            // Uses its own thread, because it would otherwise have to wait for many cards to be painted.
            var picture = Task.Factory.StartNew(() => BackgroundPicture.Read(name), TaskCreationOptions.LongRunning);
            prepared = (name, picture);
            return Deliver();

            async Task Deliver() => await (await picture).WaitUntilUploaded();
        }

        protected override void OnCreate()
        {
            var picture = prepared is var (name, ready) && name == Name ? ready.Result : BackgroundPicture.Read(Name);
            prepared = null;
            picture.Hold(this);
            var size = new Vector2(picture.Width, picture.Height) / PointsPerUnit;
            Object.Add<MeshRenderer>(made =>
                (made.Mesh, made.Material, made.IsStatic) =
                    (Sheet(size), new Material(Name, Shader.Unlit) { MainTexture = picture }, true));
            if (Places.Count > 0)
                Object.GetInParents<EnvironmentArena>()!.spectators = new SceneObject("Guests", Object)
                    .Add<Spectators>(made => made.Create(Places, picture, size));
        }

        static Mesh Sheet(Vector2 size)
        {
            const float margin = 0.1f;
            ReadOnlySpan<(float Place, float Uv)> lines = [(-margin, margin), (0, 0), (1, 1), (1 + margin, 1 - margin)];
            var mesh = new Mesh("Arena");
            foreach (var (x, u) in lines)
                foreach (var (z, v) in lines)
                    mesh.AddVertex(new Vertex(new((x - 0.5f) * size.X, 0, (z - 0.5f) * size.Y),
                        Vector3.UnitY, new(u, 1 - v)));
            for (var i = 0; i < 3; i++)
                for (var j = 0; j < 3; j++)
                {
                    var at = i * 4 + j;
                    mesh.AddTriangle(at, at + 1, at + 5);
                    mesh.AddTriangle(at, at + 5, at + 4);
                }
            return mesh;
        }
    }
}
