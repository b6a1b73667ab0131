using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Caches the latest pictures of creatures by their traits and poses.</summary>
static class PortraitCache
{
    /// <summary>The number is limited, because every match brings a new opponent.</summary>
    const int MaxPictures = 40;

    static readonly OrderedDictionary<(string Traits, Pose Pose), Task<SKImage>> Pictures = [];
    static World? world;

    public static Task<SKImage> Get(Korvu_LocalData look, Pose pose)
    {
        // Each test has its own world. Pictures that an earlier world has not completed will never be ready.
        if (world != World.Current)
            Pictures.Clear();
        world = World.Current;
        var key = (GetTraitKey(look), pose);
        var picture = Pictures.Remove(key, out var cached) && !cached.IsFaulted ? cached
            : PictureRenderer.RenderCroppedCreature(look, pose);
        Pictures[key] = picture;
        if (Pictures.Count > MaxPictures)
            Pictures.RemoveAt(0);
        return picture;
    }

    /// <summary>Creatures that look the same have the same key.</summary>
    public static string GetTraitKey(Korvu_LocalData look) =>
        string.Join('/', AttributeTraits.attributes.Select(look.GetUniqueTraitName));
}
