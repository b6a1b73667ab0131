using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.UI.Materials;

/// <summary>The pictures of places, behind screens and matches.</summary>
static class PlacePicture
{
    static readonly Dictionary<string, Task<Texture>> Loaded = [];

    /// <summary>Reads it beside the game and brings it to the graphics card. Screens that show the same place share it.</summary>
    public static async Task<Texture> Load(string place)
    {
        if (!Loaded.TryGetValue(place, out var picture) || picture is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
            Loaded[place] = picture = Task.Run(() => Read(place));
        var texture = await picture;
        await texture.Arrive();
        return texture;
    }

    /// <summary>Takes its time, so better not on the thread of the game.</summary>
    public static Texture Read(string place) => Texture.Read(Resources.File($"{ContentFiles.DefaultFolder}/arenas/{place}.webp"), mipmaps: false);
}
