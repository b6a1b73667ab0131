using Korvu.Arenas;
using Korvu.Engine.Windows;
using Korvu.Game.Creatures.Assembly;

// Saves pictures of the arenas, which are the backgrounds of matches, and of the background of the main menu. Names
// select single pictures.
if (args.Length == 0)
{
    Console.Error.WriteLine("Usage: dotnet run -c Release --project tools/Arenas -- FOLDER [NAME...]");
    return 1;
}
Directory.CreateDirectory(args[0]);
TraitTemplates.Register();
var pictures = Places.All.Select(entry =>
    (entry.Key, Paint: (Func<World, SKBitmap>)(world => new ArenaRenderer(world, entry.Value()).Paint())));
foreach (var (name, paint) in pictures.Append(("yard", _ => MenuYard.Paint())))
{
    if (args.Length > 1 && !args.Contains(name))
        continue;
    using var world = new World();
    using var window = new GameWindow(world, width: 320, height: 180);
    using var picture = paint(world);
    using var file = File.Create(Path.Combine(args[0], name + ".webp"));
    picture.Encode(file, SKEncodedImageFormat.Webp, 90);
    Console.WriteLine($"{name}: {file.Length / 1024} KB");
}
return 0;
