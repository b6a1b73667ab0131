/*
 * Builds chest meshes from distance functions and keeps them by rarity. GetBox and GetLid go
 * through GetOrCreate, which looks in memory first and then asks the store on disk, so the two
 * parts can be placed and moved separately. The lid's mesh is shifted to have its hinge at the
 * origin, so it has to be placed at Hinge to fit on the box. CreateWholeChest joins both parts in
 * one mesh, and builds it anew on every call.
 */
using System.Collections.Concurrent;
using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Creates the meshes of the chests that players win.</summary>
static class ChestModel
{
    /// <summary>Chests have no bones, but every mesh needs one.</summary>
    const string Bone = "Hips";

    /// <summary>The lid turns around this point, which is also the origin of the lid's mesh.</summary>
    public static readonly Vector3 Hinge = new(0, 0.62f, 0.42f);

    /// <summary>
    /// The numeric value of the rarity is the index, so the rows must follow the order of
    /// ChestRarityEnum, and a value above 3 throws.
    /// </summary>
    static readonly (string Wood, string Grooves, string Bands, string Lock)[] ColorsByRarity =
    [
        ("#C07B45", "#8E5236", "#8C8093", "#E7DDE2"),
        ("#7E9BBE", "#52688F", "#D9E4EE", "#F2B441"),
        ("#C23B45", "#8A2440", "#FFC23D", "#FFE08A"),
        ("#8A5AC8", "#55308C", "#BFF4F0", "#FFFFFF"),
    ];

    /// <summary>
    /// Threads that race for a name may create several Lazy objects, but just one is stored, so the
    /// mesh is made once. A Lazy also keeps an exception, so a failed creation fails again for that
    /// name.
    /// </summary>
    static readonly ConcurrentDictionary<string, Lazy<Mesh>> LoadedMeshes = new();

    public static Mesh GetBox(ChestRarityEnum rarity) =>
        GetOrCreate($"Chest {rarity}", () => CreateBox(ColorsByRarity[(int)rarity]));

    public static Mesh GetLid(ChestRarityEnum rarity) =>
        GetOrCreate($"Chest Lid {rarity}", () => CreateLid(ColorsByRarity[(int)rarity]));

    /// <summary>
    /// A GetBox or GetLid that comes before this is done waits for the same Lazy instead of
    /// building a second mesh.
    /// </summary>
    public static Task PreloadAsync(ChestRarityEnum rarity) =>
        Task.WhenAll(Task.Run(() => GetBox(rarity)), Task.Run(() => GetLid(rarity)));

    static Mesh GetOrCreate(string name, Func<Mesh> create) =>
        LoadedMeshes.GetOrAdd(name, key =>
            new Lazy<Mesh>(() => TraitMeshes.MeshesOnDisk.GetOrCreate(key, create))).Value;

    public static Mesh CreateWholeChest(ChestRarityEnum rarity, bool isOpen) =>
        AddLid(AddBox(new("Chest", meshCellSize: 0.016f), ColorsByRarity[(int)rarity]), ColorsByRarity[(int)rarity],
            part => part.Turned(Hinge, x: isOpen ? 34 : 0)).Build(Anatomy.Rig);

    static Mesh CreateBox((string, string, string, string) colors) =>
        AddBox(new("Chest", meshCellSize: 0.02f), colors).Build(Anatomy.Rig);

    static Mesh CreateLid((string, string, string, string) colors) =>
        AddLid(new("Lid", meshCellSize: 0.02f), colors, static part => part.MovedBy(-Hinge)).Build(Anatomy.Rig);

    /// <summary>
    /// Growing the box for the side bands would also cover its opening, so the hollow is cut out
    /// again. The band at the bottom ends at a height of 0.09, below the hollow, and needs no cut.
    /// </summary>
    static Sculpture AddBox(Sculpture chest, (string Wood, string Grooves, string Bands, string Lock) colors)
    {
        var (bandColor, coinColor) = (Color.Parse(colors.Bands), Color.Parse("#FFC93C"));
        // Sizes are half extents: the hollow reaches from 0.26 to 0.94 in height and the box ends
        // at 0.62, so the top is open and the walls are 0.08 thick.
        var hollow = Solids.Box(new(0, 0.6f, 0), new(0.54f, 0.34f, 0.34f), 0.04f);
        var box = Solids.Box(new(0, 0.31f, 0), new(0.62f, 0.31f, 0.42f), 0.05f);
        var heapOfCoins = Solids.Ellipsoid(new(0, 0.42f, 0), new(0.53f, 0.2f, 0.34f));
        chest.Add(Bone, Color.Parse(colors.Wood), box.Without(hollow))
            .Paint(Color.Parse(colors.Grooves),
                static p => MathF.Min(MathF.Abs(p.Y - 0.22f), MathF.Abs(p.Y - 0.42f)) - 0.011f)
            .Add(Bone, bandColor, box.GrownBy(0.03f).Without(hollow).Within(BandShape, 0.02f))
            .Add(Bone, bandColor, box.GrownBy(0.025f).Within(static p => p.Y - 0.09f, 0.02f))
            .Add(Bone, Color.Parse("#F5A623"), heapOfCoins);
        ReadOnlySpan<(float, float, float, float)> coins =
        [
            (-0.3f, 0.6f, -0.1f, 20), (0.08f, 0.63f, -0.17f, -30), (0.34f, 0.58f, -0.1f, 50),
            (-0.08f, 0.65f, 0.07f, 80), (0.22f, 0.63f, 0.11f, 10),
        ];
        // Turning a coin around its own center tilts it without moving it.
        foreach (var (x, y, z, angle) in coins)
            chest.Add(Bone, coinColor, Solids.Cylinder(new(x, y, z), 0.1f, 0.1f, 0.03f, 0.015f)
                .Turned(new(x, y, z), x: -40, z: angle));
        return chest;
    }

    /// <summary>
    /// The lid is modelled in the coordinates of the whole chest. Shapes and paint must all pass
    /// through the same transform, or they drift apart.
    /// </summary>
    static Sculpture AddLid(Sculpture chest, (string Wood, string Grooves, string Bands, string Lock) colors,
        Func<DistanceFunction, DistanceFunction> transform)
    {
        var bandColor = Color.Parse(colors.Bands);
        // The larger distance wins, which intersects the shapes: a flattened cylinder along X, cut
        // off below 0.66 and beyond 0.63 on both sides.
        DistanceFunction lidShape = static p =>
            MathF.Max(MathF.Max(new Vector2((p.Y - 0.64f) * 1.12f, p.Z).Length() - 0.43f, 0.66f - p.Y),
                MathF.Abs(p.X) - 0.63f);
        // A circle joined with a slot below it. The limit at Z = -0.5 keeps the paint on the front
        // of the lock, which reaches to -0.53.
        DistanceFunction keyhole = static p => MathF.Max(MathF.Min(new Vector2(p.X, p.Y - 0.65f).Length() - 0.04f,
            MathF.Max(MathF.Abs(p.X) - 0.018f, MathF.Abs(p.Y - 0.6f) - 0.05f)), p.Z + 0.5f);
        return chest.Add(Bone, Color.Parse(colors.Wood), transform(lidShape.GrownBy(-0.02f)))
            .Paint(Color.Parse(colors.Grooves),
                transform(static p => MathF.Min(MathF.Abs(p.Y - 0.82f), MathF.Abs(p.Y - 0.97f)) - 0.011f))
            .Add(Bone, bandColor, transform(lidShape.GrownBy(0.03f).Within(BandShape, 0.02f)))
            .Add(Bone, bandColor, transform(lidShape.GrownBy(0.03f).Within(static p => p.Y - 0.73f, 0.02f)))
            .Add(Bone, Color.Parse(colors.Lock),
                transform(Solids.Box(new(0, 0.63f, -0.47f), new(0.13f, 0.16f, 0.06f), 0.05f)))
            .Paint(Color.Ink, transform(keyhole));
    }

    /// <summary>
    /// Negative where the distance of X from the middle is between 0.33 and 0.47: -0.45 gives
    /// -0.02, but 0 gives 0.33. Box and lid share it, so their bands line up.
    /// </summary>
    static float BandShape(Vector3 p) => MathF.Abs(MathF.Abs(p.X) - 0.4f) - 0.07f;
}
