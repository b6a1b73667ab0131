using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Engine.Storage;
using Korvu.Game;
using Korvu.Game.Audio;

namespace Korvu.Environment;

/// <summary>Each arena is a picture that lies flat below the camera, with a few moving objects on it.</summary>
static class ArenaTemplates
{
    const float FieldOfView = 32, PixelsPerUnit = 100;

    static readonly Spectators.Seat[] TerraceAndHarbourSeats =
    [
        .. new[] { -7.02f, -5.93f, -4.84f, 3.75f, 6.77f }
            .Select(x => new Spectators.Seat(x, FeetY: 2.92f, SpectatorHeight: 1.16f)),
        .. new[] { -6.38f, -5.31f, 3.16f,
            4.23f }.Select(x => new Spectators.Seat(x, FeetY: 3.02f, SpectatorHeight: 1.14f)),
    ];

    static readonly Spectators.Seat[] TheatreSeats = [.. Enumerable.Range(0, 8)
        .Select(i =>
            new Spectators.Seat(-8.26f + i * 2.37f, FeetY: i % 2 == 0 ? -6.89f : -6.72f, SpectatorHeight: 2.72f))];

    public static EnvironmentSettings Settings { get; } = new()
    {
        // Some ids are older than the pictures: Space is a theatre, and Egypt is a kitchen.
        environments =
        [
            CreateTemplate<ENV_Dozid>(EnvironmentId.Dozid, "terrace", "#AD8AC7", "#99734D",
                AirParticles.SetUpPetals, AddBell, TerraceAndHarbourSeats),
            CreateTemplate<ENV_Island>(EnvironmentId.Island, "beach", "#B8A8D6", "#66664D", AirParticles.SetUpBubbles),
            CreateTemplate<ENV_SnowyMountain>(EnvironmentId.SnowyMountain, "snow", "#A8A3EB", "#4D2B24",
                AirParticles.SetUpSnow, seats: [new(-6.05f, 2.21f, 1.37f), new(7.16f, 2.16f, 1.21f)]),
            CreateTemplate<ENV_Space>(EnvironmentId.Space, "theatre", "#8F6BB3", "#E69940",
                AirParticles.SetUpDust, seats: TheatreSeats),
            CreateTemplate<ENV_Egypt>(EnvironmentId.Egypt, "kitchen", "#BD8085", "#B36B29", AirParticles.SetUpSteam,
                seats: [new(-5.2f, 3.15f, 3.51f), new(7.02f, 3.23f, 3.23f)]),
            CreateTemplate<ENV_Lightning>(EnvironmentId.Lightning, "harbour", "#7580DB", "#E69E47",
                AirParticles.SetUpSparks, seats: TerraceAndHarbourSeats),
            CreateTemplate<ENV_TorviksBackyard>(EnvironmentId.TorviksBackyard, "dojo", "#B3859E", "#80421A",
                AirParticles.SetUpDust),
            CreateTemplate<ENV_DozidGarden>(EnvironmentId.DozidGarden, "bamboo", "#85A8A8", "#808F38",
                AirParticles.SetUpLeaves, seats: [new(-6.25f, 2.39f, 1.3f), new(6.56f, 2.45f, 1.3f)]),
        ],
        cameraPrefab = new("Match Camera", root =>
        {
            root.Add<Camera>(camera =>
            {
                (camera.NearPlane, camera.FarPlane, camera.LayerMask) =
                    (1, 60,
                        ~(1u << Layers.OnTop | 1u << Layers.Tutorial | 1u << Layers.UI
                            | 1u << (int)KorvuLayerMasks.KorvuRender));
                (camera.TopColor, camera.BottomColor) = (Color.Black, Color.Black);
            });
            root.Add<Camera_Shake>();
        }),
        targetingCameraPrefab = new("On Top Camera", root => root.Add<Camera>(camera =>
            (camera.NearPlane, camera.FarPlane, camera.RenderOrder, camera.LayerMask, camera.Background) =
                (1, 60, 1, 1u << Layers.OnTop, Background.PictureOfEarlierCameras))),
        aspectRatioReference = new(16.1f, 9.14f),
    };

    public static Task PreloadPicture(int arenaIndex) => ArenaPicture.Preload(Settings.environments[arenaIndex].Name);

    static Template CreateTemplate<T>(EnvironmentId id, string pictureName, string shadeColor, string rimColor,
        Action<ParticleSystem> setUpAirParticles, Action<T>? configure = null,
        IReadOnlyList<Spectators.Seat>? seats = null)
        where T : EnvironmentArena, new() => new(pictureName, root =>
    {
        var arena = root.Add<T>(arena =>
        {
            (arena.environmentId, arena.FOV, arena.cameraAngle) = (id, FieldOfView, 90);
            // The light comes from the upper left, as in the pictures.
            (arena.lighting.TowardsLight, arena.lighting.ShadeColor, arena.lighting.RimColor) =
                (Vector3.Normalize(new(-0.5f, 0.62f, 0.6f)), Color.Parse(shadeColor), Color.Parse(rimColor));
        });
        root.Add<Au_EnvironmentMusic>();
        root.Add<Au_EnvironmentAmbience>();
        root.Add<CombatDrums>();
        new SceneObject("Picture", root)
            .Add<ArenaPicture>(picture => (picture.PictureName, picture.Seats) = (pictureName, seats ?? []));
        new SceneObject("Air", root) { LocalPosition = new(0, 2, 0) }.Add<ParticleSystem>(air =>
        {
            (air.Loops, air.IsPrewarmed, air.Order) = (true, true, DrawingOrder.ArenaParticles);
            setUpAirParticles(air);
        });
        configure?.Invoke(arena);
    });

    static void AddBell(ENV_Dozid arena)
    {
        var bell = new SceneObject("Bell", arena.Object) { LocalPosition = new(0.02f, 0.2f, 4.3f) };
        var mesh = Shapes.Lathe("Bell", segmentCount: 24,
            [new(0, 0.5f), new(0.2f, 0.48f), new(0.33f, 0.3f), new(0.38f, -0.2f), new(0.5f, -0.5f), new(0.42f, -0.5f)]);
        var brass = new Material("Brass", Shader.Toon) { Color = Color.Parse("#E8A845"), OutlineWidth = 0.012f };
        brass.Set("_Gloss", 0.8f);
        new SceneObject("Body", bell) { LocalScale = new(0.34f), LocalAngles = new(78, 0, 0) }
            .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, brass));
        bell.Add<Engine.Colliders.SphereCollider>(collider => collider.Radius = 0.3f);
        bell.Add<ENV_Dozid.Bell>(component => component.arena = arena);
    }

    sealed class ArenaPicture : Component
    {
        static (string Name, Task<Texture> LoadingTask)? preloadedPicture;

        public string PictureName { get; set; } = "";
        public IReadOnlyList<Spectators.Seat> Seats { get; set; } = [];

        public static Task Preload(string name)
        {
            // LongRunning starts a new thread, because the thread pool may be busy with painting cards.
            var loadingTask = Task.Factory.StartNew(
                () => BackgroundPicture.Read(name), TaskCreationOptions.LongRunning);
            preloadedPicture = (name, loadingTask);
            return WaitUntilUploadedAsync();

            async Task WaitUntilUploadedAsync() => await (await loadingTask).WaitUntilUploaded();
        }

        protected override void OnCreate()
        {
            var picture = preloadedPicture is var (preloadedName, loadingTask) && preloadedName == PictureName
                ? loadingTask.Result : BackgroundPicture.Read(PictureName);
            preloadedPicture = null;
            picture.Hold(this);
            var sizeInUnits = new Vector2(picture.Width, picture.Height) / PixelsPerUnit;
            Object.Add<MeshRenderer>(renderer =>
                (renderer.Mesh, renderer.Material, renderer.IsStatic) =
                    (CreateMesh(sizeInUnits),
                        new Material(PictureName, Shader.Unlit) { MainTexture = picture }, true));
            if (Seats.Count > 0)
                Object.GetInParents<EnvironmentArena>()!.spectators = new SceneObject("Guests", Object)
                    .Add<Spectators>(spectators => spectators.Create(Seats, picture, sizeInUnits));
        }

        static Mesh CreateMesh(Vector2 size)
        {
            // A mirrored margin hides the edges of the picture when the camera shakes.
            const float margin = 0.1f;
            ReadOnlySpan<(float Position, float Uv)> gridLines = [(-margin, margin), (0, 0), (1, 1),
                (1 + margin, 1 - margin)];
            var mesh = new Mesh("Arena");
            foreach (var (x, u) in gridLines)
                foreach (var (z, v) in gridLines)
                    mesh.AddVertex(new Vertex(new((x - 0.5f) * size.X, 0, (z - 0.5f) * size.Y),
                        Vector3.UnitY, new(u, 1 - v)));
            for (var i = 0; i < 3; i++)
                for (var j = 0; j < 3; j++)
                {
                    var cornerIndex = i * 4 + j;
                    mesh.AddTriangle(cornerIndex, cornerIndex + 1, cornerIndex + 5);
                    mesh.AddTriangle(cornerIndex, cornerIndex + 5, cornerIndex + 4);
                }
            return mesh;
        }
    }
}
