using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.UI.Materials;

/// <summary>Loads the background pictures of screens and matches.</summary>
static class BackgroundPicture
{
    static readonly Dictionary<(string Place, float Scale), Task<Texture>> Loaded = [];

    /// <summary>Loads a picture without blocking the game. Screens that show the same place share it.</summary>
    public static async Task<Texture> Load(string place, float scale)
    {
        if (!Loaded.TryGetValue((place, scale), out var picture)
            || picture is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
            Loaded[(place, scale)] = picture = Task.Run(() => Read(place, scale));
        var texture = await picture;
        await texture.WaitUntilUploaded();
        return texture;
    }

    /// <summary>Takes a while, so it should not run on the main thread.</summary>
    public static Texture Read(string place, float scale = 1) =>
        Texture.Read(Resources.File($"{ContentFiles.DefaultFolder}/arenas/{place}.webp"), mipmaps: false, scale);
}
