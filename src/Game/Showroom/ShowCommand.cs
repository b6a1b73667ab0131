namespace Korvu.Game.Showroom;

/// <summary>
/// `show` lists what can be opened alone, `show NAME` opens it in a window, `show NAME FILE.png` saves a picture of it,
/// and `show all FOLDER` one of each.
/// </summary>
static class ShowCommand
{
    const int Width = 1920, Height = 1080;

    public static int Run(params ReadOnlySpan<string> args)
    {
        switch (args)
        {
            case ["all", var folder]:
                foreach (var name in Exhibits.All.Keys)
                    Save(name, Path.Combine(folder, name + ".png"));
                return 0;
            case [var name, .. var rest] when Exhibits.All.ContainsKey(name):
                if (rest is [var file])
                    Save(name, file);
                else
                    Open(name);
                return 0;
            default:
                Console.WriteLine(string.Join(System.Environment.NewLine, Exhibits.All.Keys));
                return args.Length == 0 ? 0 : 1;
        }
    }

    static void Open(string name)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, Width * 2 / 3, Height * 2 / 3);
        Exhibits.All[name](new Room(world));
        window.Run();
    }

    static void Save(string name, string file)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, Width, Height);
        Exhibits.All[name](new Room(world));
        // Whatever enters has arrived, and what is painted elsewhere had some time.
        for (var i = 0; i < 90; i++)
            window.Step(1 / 30f);
        window.Save(file);
    }
}
