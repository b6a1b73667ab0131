using System.Diagnostics;

namespace Korvu.Server.Tests;

/// <summary>The server as a program of its own, with an empty database that outlasts it.</summary>
public sealed class ServerProgram : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-server-program-");
    readonly string[] settings;
    Process process = null!;

    ServerProgram(string[] settings) => this.settings = settings;

    public string Address { get; private set; } = "http://127.0.0.1:0";

    /// <summary>What it has cost so far, which tells more than the clock on a busy machine.</summary>
    public TimeSpan ProcessorTime
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    /// <summary>Bytes that are its own.</summary>
    public long Memory
    {
        get
        {
            process.Refresh();
            return process.PrivateMemorySize64;
        }
    }

    public bool HasEnded => process.HasExited;

    /// <summary>Starts it without limits for players. Settings are those of the command line: "--PlayersAtOnce", "5".</summary>
    public static async Task<ServerProgram> StartAsync(params string[] settings)
    {
        var program = new ServerProgram([.. settings, "--PostgreSql", await TestDatabase.CreateAsync() ?? ""]);
        await program.RestartAsync();
        return program;
    }

    /// <summary>Starts it again, where it was before.</summary>
    public async Task RestartAsync()
    {
        process = Process.Start(new ProcessStartInfo("dotnet", [
            Path.Combine(AppContext.BaseDirectory, "Korvu.Server.dll"), "--Address", Address, "--DataFolder", folder.FullName,
            "--SignInsPerMinute", "1000000", "--CallsPerSecond", "1000000", "--ConnectionsPerAddress", "10000", .. settings])
        { RedirectStandardOutput = true })!;
        var greeting = await process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server did not start.");
        // Whatever else it says is wanted too, and a full pipe would stop it.
        _ = process.StandardOutput.BaseStream.CopyToAsync(Console.OpenStandardError());
        Address = greeting.Split(' ').Single(word => word.StartsWith("http")).TrimEnd('.');
    }

    /// <summary>Ends it without a warning.</summary>
    public Task KillAsync()
    {
        process.Kill();
        return process.WaitForExitAsync();
    }

    /// <summary>Asks it to end, as the system does.</summary>
    public Task StopAsync()
    {
        // By the shell, which knows the command also where no program of that name is installed.
        Process.Start("sh", ["-c", $"kill {process.Id}"]);
        return process.WaitForExitAsync();
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        folder.Delete(recursive: true);
    }
}
