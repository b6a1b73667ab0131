using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.UI.Materials;

/// <summary>Loads the background pictures of screens and matches.</summary>
static class BackgroundPicture
{
    static readonly Dictionary<(string Name, float Scale), Task<Texture>> Loaded = [];

    /// <summary>Loads a picture without blocking the game. Screens with the same picture share its texture.</summary>
    public static async Task<Texture> Load(string name, float scale)
    {
        if (!Loaded.TryGetValue((name, scale), out var picture)
            || picture is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
            Loaded[(name, scale)] = picture = Task.Run(() => Read(name, scale));
        var texture = await picture;
        await texture.WaitUntilUploaded();
        return texture;
    }

    /// <summary>Reading takes a while, so it should not happen on the main thread.</summary>
    public static Texture Read(string name, float scale = 1) =>
        Texture.Read(Resources.File($"{ContentFiles.DefaultFolder}/arenas/{name}.webp"), mipmaps: false, scale);
}
