using System.Collections.Concurrent;
using Korvu.Engine.Modelling;
using Korvu.Engine.Storage;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// The meshes of all traits. Each is created when it is first needed and saved for the next start of the game.
/// </summary>
public static class TraitMeshes
{
    /// <summary>Also used for other models beside creatures.</summary>
    internal static MeshCache Store { get; } = new(KeptWork.Meshes);

    static readonly ConcurrentDictionary<(string Category, string Value), Lazy<Mesh>> Meshes = new();

    /// <summary>All values of each trait category.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyCollection<string>> Values { get; } =
        new Dictionary<string, IReadOnlyCollection<string>>
        {
            [AttributeTraits.Fur] = FurModels.All.Keys,
            [AttributeTraits.Eyes] = EyeModels.All.Keys,
            [AttributeTraits.Mouth] = MouthModels.All.Keys,
            [AttributeTraits.Clothes] = ClothesModels.All.Keys,
            [AttributeTraits.Headwear] = HeadwearModels.All.Keys,
            [AttributeTraits.Accessory] = AccessoryModels.All.Keys,
        };

    /// <summary>The body without fur.</summary>
    public static Mesh Bare => Get(BareBody.Category, BareBody.Value);

    static (string Category, string Value) BareBody => ("Body", "Bare");

    /// <summary>The mesh of a mood for creatures with these eyes.</summary>
    public static Mesh Mood(Mood mood, string? eyes) =>
        Get(nameof(Mood), eyes == "Cyber" ? mood + " Cyber" : mood.ToString());

    public static Mesh Get(string category, string value) =>
        Meshes.GetOrAdd((category, value), static key =>
            new Lazy<Mesh>(() =>
                Store.GetOrCreate(key.Category + " " + key.Value, () => Make(key.Category, key.Value)))).Value;

    /// <summary>Creates all meshes for a look on other threads, so that the game does not freeze.</summary>
    public static Task Prepare(Korvu_LocalData look) => Task.WhenAll(AttributeTraits.attributes
        .Select(category => (Category: category, Value: look.GetUniqueTraitName(category)))
        .Where(trait => Values[trait.Category].Contains(trait.Value))
        .Append(BareBody)
        .Concat(Moods.All.Keys.Select(mood => (Category: nameof(Mood), Value: mood)))
        .Select(trait => Task.Run(() => Get(trait.Category, trait.Value))));

    static Mesh Make(string category, string value)
    {
        var pieces = Pieces(category, value);
        // Parts of hats and bags that are inside the body are removed, because nobody can see them. Sleeves must stay
        // complete, because arms move.
        if (category is AttributeTraits.Mouth or AttributeTraits.Headwear or AttributeTraits.Accessory)
            foreach (var worn in pieces.OfType<Sculpture>())
                worn.CoveredBy = Anatomy.Body;
        return Model.Join(category + " " + value, Anatomy.Rig, pieces);
    }

    static IModelPart[] Pieces(string category, string value) => category switch
    {
        AttributeTraits.Fur => [FurModels.All[value]()],
        AttributeTraits.Eyes => EyeModels.All[value](),
        AttributeTraits.Mouth => MouthModels.All[value](),
        AttributeTraits.Clothes => ClothesModels.All[value](),
        AttributeTraits.Headwear => HeadwearModels.All[value](),
        AttributeTraits.Accessory => AccessoryModels.All[value](),
        nameof(Mood) => Moods.All[value](),
        _ => [new FurBuilder("Bare", Color.Parse("#D9C4CF"), Color.Parse("#EBDDE4")).Belly().Build()],
    };
}
