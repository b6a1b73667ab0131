using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Caches the latest pictures of creatures by their traits and poses.</summary>
static class Portraits
{
    /// <summary>
    /// The number is limited, because every match brings an opponent whom the player may never meet again.
    /// </summary>
    const int Most = 40;

    static readonly OrderedDictionary<(string Traits, Pose Pose), Task<SKImage>> Taken = [];
    static World? studio;

    public static Task<SKImage> Get(Korvu_LocalData look, Pose pose)
    {
        // Pictures that were requested by a previous game will never arrive.
        if (studio != World.Current)
            Taken.Clear();
        studio = World.Current;
        var key = (TraitsOf(look), pose);
        var picture = Taken.Remove(key, out var known) && !known.IsFaulted ? known : Photographer.Shoot(look, pose);
        Taken[key] = picture;
        if (Taken.Count > Most)
            Taken.RemoveAt(0);
        return picture;
    }

    /// <summary>Equal for creatures that look the same.</summary>
    public static string TraitsOf(Korvu_LocalData look) =>
        string.Join('/', AttributeTraits.attributes.Select(look.GetUniqueTraitName));
}
