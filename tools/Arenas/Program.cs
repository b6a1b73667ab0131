using Korvu.Arenas;
using Korvu.Game.Creatures.Assembly;

// Paints the arenas of the game: all, or those whose names are given after the folder.
if (args.Length == 0)
{
    Console.Error.WriteLine("Usage: dotnet run -c Release --project tools/Arenas -- FOLDER [NAME...]");
    return 1;
}
Directory.CreateDirectory(args[0]);
TraitTemplates.Register();
foreach (var (name, arena) in Places.All)
{
    if (args.Length > 1 && !args.Contains(name))
        continue;
    using var world = new World();
    using var window = new GameWindow(world, width: 320, height: 180);
    using var picture = new ArenaStudio(world, arena()).Paint();
    using var file = File.Create(Path.Combine(args[0], name + ".webp"));
    picture.Encode(file, SKEncodedImageFormat.Webp, 90);
    Console.WriteLine($"{name}: {file.Length / 1024} KB");
}
return 0;
