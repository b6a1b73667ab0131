using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>The last pictures of creatures that have been taken, by what they wear and how they stand.</summary>
static class Portraits
{
    /// <summary>Every match brings somebody whom the player never sees again.</summary>
    const int Most = 40;

    static readonly OrderedDictionary<(string Traits, Pose Pose), Task<SKImage>> Taken = [];
    static World? studio;

    public static Task<SKImage> Get(Korvu_LocalData look, Pose pose)
    {
        // What a game that has ended was still taking never comes.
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

    /// <summary>The same for all who look alike.</summary>
    public static string TraitsOf(Korvu_LocalData look) =>
        string.Join('/', AttributeTraits.attributes.Select(look.GetUniqueTraitName));
}
