/*
 * Loads arena pictures as textures and keeps one task per name and scale, so that callers who ask
 * during a load wait for the same read.
 */
using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.UI.Materials;

static class BackgroundPicture
{
    static readonly Dictionary<(string Name, float Scale), Task<Texture>> textureTasks = [];

    /// <summary>Screens with the same picture share its texture.</summary>
    public static async Task<Texture> Load(string name, float scale)
    {
        // Result is only looked at after successful completion, so the check neither blocks nor
        // throws. A disposed texture is read again.
        if (!textureTasks.TryGetValue((name, scale), out var textureTask)
            || textureTask is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
            textureTasks[(name, scale)] = textureTask = Task.Run(() => Read(name, scale));
        var texture = await textureTask;
        await texture.WaitUntilUploaded();
        return texture;
    }

    public static Texture Read(string name, float scale = 1) =>
        Texture.Read(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/arenas/{name}.webp"), mipmaps: false, scale);
}
