using Korvu.Engine.Audio;

namespace Korvu.Game.Showroom;

/// <summary>
/// `show` lists what can be opened alone, `show NAME` opens it in a window, `show NAME FILE.png` saves a picture of it,
/// and `show all FOLDER` one of each.
/// </summary>
static class ShowCommand
{
    const int Width = 1280, Height = 720;

    public static int Run(params ReadOnlySpan<string> args)
    {
        switch (args)
        {
            case ["all", var folder]:
                foreach (var name in Exhibits.All.Keys)
                    Save(name, Path.Combine(folder, name + ".png"), Width, Height);
                return 0;
            case [var name, .. var rest] when Exhibits.All.ContainsKey(name):
                if (rest is [var file])
                    Save(name, file, Width * 3 / 2, Height * 3 / 2);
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
        using var window = new GameWindow(world, name, Width, Height);
        using var speakers = new AudioDevice(world.Audio);
        Exhibits.All[name](new Room(world));
        window.Run();
    }

    static void Save(string name, string file, int width, int height)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, width, height);
        Exhibits.All[name](new Room(world));
        // Whatever enters has arrived, and what is painted elsewhere had some time.
        for (var i = 0; i < 8; i++)
            window.Step(0.4f);
        window.Save(file);
    }
}
