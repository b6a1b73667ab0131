using System.Diagnostics;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Showroom.Tests;

/// <summary>Opens every exhibit. An exhibit is a screen or widget that the game can show alone.</summary>
public sealed class ExhibitTests
{
    const int ProcessCount = 4;

    [Fact]
    public async Task Every_exhibit_opens_in_every_language()
    {
        // An exhibit that runs the whole game needs its own process, because it would affect the exhibits after it.
        var groups = Exhibits.Names.Except(Exhibits.WholeGameNames).Select((name, i) => (name, i))
            .GroupBy(pair => pair.i % ProcessCount, pair => pair.name);
        var errors = string.Concat(await Task.WhenAll(
            groups.Select(names => OpenAsync([.. names])).Append(OpenWholeGameExhibitsAsync())));
        Assert.True(errors.Length == 0, errors);
    }

    /// <summary>Opens the exhibits that run the whole game, one after the other.</summary>
    static async Task<string> OpenWholeGameExhibitsAsync()
    {
        var errors = "";
        foreach (var name in Exhibits.WholeGameNames)
            errors += await OpenAsync([name]);
        return errors;
    }

    static async Task<string> OpenAsync(string[] names)
    {
        using var process =
            Process.Start(new ProcessStartInfo("dotnet",
                [typeof(Exhibits).Assembly.Location, "show", "languages",
                    Path.Combine(AppContext.BaseDirectory, "pictures"), .. names])
            {
                RedirectStandardError = true, RedirectStandardOutput = true,
            })!;
        var errors = process.StandardError.ReadToEndAsync();
        await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return process.ExitCode == 0 ? "" : $"One of {string.Join(", ", names)} does not open: {await errors}";
    }
}
