/*
 * Supplies the mesh for each trait value, mood and bare body, and makes each one only when it is
 * first needed. Get looks in LoadedMeshes first, then asks MeshesOnDisk, and only when both lack
 * the mesh does Create assemble it from the parts that CreateParts chooses. The pair of category
 * and value is the key in memory, and the same two words form the name on disk. PrepareFor runs
 * Get on background tasks, so that later calls for the same look find their meshes loaded.
 */
using System.Collections.Concurrent;
using Korvu.Engine.Modelling;
using Korvu.Engine.Storage;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>The meshes of a Korvu's traits, such as its eyes and clothes.</summary>
public static class TraitMeshes
{
    internal static MeshCache MeshesOnDisk { get; } = new(FileCaches.Meshes);

    static readonly ConcurrentDictionary<(string Category, string Value), Lazy<Mesh>> LoadedMeshes = new();

    /// <summary>
    /// These keys must have matching cases in CreateParts, and PrepareFor looks up each of
    /// AttributeTraits.attributes here, so a category that is absent makes it throw.
    /// </summary>
    public static IReadOnlyDictionary<string, IReadOnlyCollection<string>> TraitNamesByCategory { get; } =
        new Dictionary<string, IReadOnlyCollection<string>>
        {
            [AttributeTraits.Fur] = FurModels.All.Keys,
            [AttributeTraits.Eyes] = EyeModels.All.Keys,
            [AttributeTraits.Mouth] = MouthModels.All.Keys,
            [AttributeTraits.Clothes] = ClothesModels.All.Keys,
            [AttributeTraits.Headwear] = HeadwearModels.All.Keys,
            [AttributeTraits.Accessory] = AccessoryModels.All.Keys,
        };

    public static Mesh BareBody => Get(BareBodyKey.Category, BareBodyKey.Value);

    /// <summary>
    /// CreateParts has no case named "Body", so this key reaches the last arm of its switch.
    /// </summary>
    static (string Category, string Value) BareBodyKey => ("Body", "Bare");

    /// <summary>
    /// Joy with "Cyber" eyes asks for "Joy Cyber", while null or other eyes give "Joy".
    /// </summary>
    public static Mesh GetFaceMesh(Mood mood, string? eyes) =>
        Get(nameof(Mood), eyes == "Cyber" ? mood + " Cyber" : mood.ToString());

    /// <summary>
    /// Threads that race for one key may each create a Lazy, but the dictionary keeps one, so the
    /// mesh is made once. An exception is kept too and thrown again on later calls.
    /// </summary>
    public static Mesh Get(string category, string value) =>
        LoadedMeshes.GetOrAdd((category, value), static key =>
            new Lazy<Mesh>(() =>
                MeshesOnDisk.GetOrCreate(key.Category + " " + key.Value, () => Create(key.Category, key.Value)))).Value;

    public static Task PrepareFor(Korvu_LocalData look) => Task.WhenAll(AttributeTraits.attributes
        .Select(category => (Category: category, Value: look.GetUniqueTraitName(category)))
        .Where(trait => TraitNamesByCategory[trait.Category].Contains(trait.Value))
        .Append(BareBodyKey)
        .Concat(Moods.All.Keys.Select(mood => (Category: nameof(Mood), Value: mood)))
        .Select(trait => Task.Run(() => Get(trait.Category, trait.Value))));

    static Mesh Create(string category, string value)
    {
        var parts = CreateParts(category, value);
        // Removes the surfaces that the body hides. Clothes keep such surfaces, because moving arms reveal them.
        if (category is AttributeTraits.Mouth or AttributeTraits.Headwear or AttributeTraits.Accessory)
            foreach (var sculpture in parts.OfType<Sculpture>())
                sculpture.CoveredBy = Anatomy.Body;
        return Model.Join(category + " " + value, Anatomy.Rig, parts);
    }

    static IModelPart[] CreateParts(string category, string value) => category switch
    {
        AttributeTraits.Fur => [FurModels.All[value]()],
        AttributeTraits.Eyes => EyeModels.All[value](),
        AttributeTraits.Mouth => MouthModels.All[value](),
        AttributeTraits.Clothes => ClothesModels.All[value](),
        AttributeTraits.Headwear => HeadwearModels.All[value](),
        AttributeTraits.Accessory => AccessoryModels.All[value](),
        nameof(Mood) => Moods.All[value](),
        _ => [new FurBuilder("Bare", Color.Parse("#D9C4CF")).LightMuzzleAndBelly(Color.Parse("#EBDDE4")).Build()],
    };
}
