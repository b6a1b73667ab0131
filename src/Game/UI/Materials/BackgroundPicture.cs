using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.UI.Materials;

/// <summary>Loads the background pictures of screens and matches.</summary>
static class BackgroundPicture
{
    static readonly Dictionary<(string Name, float Scale), Task<Texture>> Textures = [];

    /// <summary>Loads a picture on another thread. Screens with the same picture share its texture.</summary>
    public static async Task<Texture> Load(string name, float scale)
    {
        if (!Textures.TryGetValue((name, scale), out var loading)
            || loading is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
            Textures[(name, scale)] = loading = Task.Run(() => Read(name, scale));
        var texture = await loading;
        await texture.WaitUntilUploaded();
        return texture;
    }

    /// <summary>Blocks the calling thread until the picture is read.</summary>
    public static Texture Read(string name, float scale = 1) =>
        Texture.Read(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/arenas/{name}.webp"), mipmaps: false, scale);
}
