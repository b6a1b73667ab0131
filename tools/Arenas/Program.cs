/*
 * Paints the chosen backgrounds and saves each as a WebP picture in the given folder, replacing
 * files of the same name.
 */
using Korvu.Arenas;
using Korvu.Engine.Windows;
using Korvu.Game.Creatures.Assembly;

// Saves the backgrounds of matches and of the main menu as pictures.
if (args.Length == 0)
{
    Console.Error.WriteLine("Usage: dotnet run -c Release --project tools/Arenas -- FOLDER [NAME...]");
    return 1;
}
var folder = args[0];
Directory.CreateDirectory(folder);
TraitTemplates.Register();
// The design is built inside the lambda, so skipped names cost nothing.
var backgrounds = ArenaDesigns.All.Select(entry =>
    (entry.Key, Paint: (Func<World, SKBitmap>)(world => new ArenaPainter(world, entry.Value()).Paint())));
foreach (var (name, paint) in backgrounds.Append(("yard", _ => MenuYard.Paint())))
{
    // A folder alone selects everything; names must match exactly, including case.
    var isSelected = args.Length == 1 || args.Contains(name);
    if (!isSelected)
        continue;
    // Every picture gets its own world, disposed after the picture and window.
    using var world = new World();
    using var window = new GameWindow(world, width: 320, height: 180);
    using var picture = paint(world);
    using var file = File.Create(Path.Combine(folder, name + ".webp"));
    picture.Encode(file, SKEncodedImageFormat.Webp, quality: 90);
    Console.WriteLine($"{name}: {file.Length / 1024} KB");
}
return 0;
