using Korvu.Engine.Windows;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.Developer;

/// <summary>
/// Renders the picture files of characters, which the screens show, and of objects, which the battle effects show.
/// </summary>
static class CharacterPicturesCommand
{
    const int WebpQuality = 88;

    /// <param name="selectedName">Null renders all pictures that the folder does not contain yet.</param>
    public static int Run(string folder, string? selectedName)
    {
        TraitTemplates.Register();
        Directory.CreateDirectory(folder);
        using var world = new World();
        using var window = new GameWindow(world, "Cast", 320, 180);
        foreach (var (name, render) in CharacterPictures.All.Concat(FX.FXObjects.All))
        {
            var file = Path.Combine(folder, name + ".webp");
            if (selectedName is null ? File.Exists(file) : selectedName != name)
                continue;
            var rendering = render();
            while (!rendering.IsCompleted)
                window.RunFrame(1 / 60f);
            using var picture = rendering.GetAwaiter().GetResult();
            using var data = picture.Encode(SKEncodedImageFormat.Webp, WebpQuality);
            File.WriteAllBytes(file, data.ToArray());
            Console.WriteLine(file);
        }
        return 0;
    }
}
