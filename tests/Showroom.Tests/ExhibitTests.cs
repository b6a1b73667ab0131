using System.Diagnostics;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Showroom.Tests;

/// <summary>
/// Opens the exhibits in several processes that run at the same time, because each process can only have one world.
/// </summary>
public sealed class ExhibitTests
{
    const int Processes = 4;

    [Fact]
    public async Task Every_exhibit_opens_alone_and_in_every_language()
    {
        // Exhibits that run the whole game get a process for themselves, because they would affect the exhibits after
        // them.
        var rooms = Exhibits.Names.Except(Exhibits.WholeGames).Select((name, i) => (name, i))
            .GroupBy(pair => pair.i % Processes, pair => pair.name);
        var errors =
            string.Concat(await Task.WhenAll(rooms.Select(names => OpenAsync([.. names])).Append(OpenGamesAsync())));
        Assert.True(errors.Length == 0, errors);
    }

    /// <summary>
    /// Opens the exhibits that run the whole game one after the other, because each has a server and a menu full of
    /// creatures.
    /// </summary>
    static async Task<string> OpenGamesAsync()
    {
        var errors = "";
        foreach (var name in Exhibits.WholeGames)
            errors += await OpenAsync([name]);
        return errors;
    }

    static async Task<string> OpenAsync(string[] names)
    {
        using var show =
            Process.Start(new ProcessStartInfo("dotnet",
                [typeof(Exhibits).Assembly.Location, "show", "languages",
                    Path.Combine(AppContext.BaseDirectory, "pictures"), .. names])
            {
                RedirectStandardError = true, RedirectStandardOutput = true,
            })!;
        var errors = show.StandardError.ReadToEndAsync();
        await show.StandardOutput.ReadToEndAsync();
        await show.WaitForExitAsync();
        return show.ExitCode == 0 ? "" : $"One of {string.Join(", ", names)} does not open: {await errors}";
    }
}
