using System.Diagnostics;

namespace Korvu.Server.Tests;

/// <summary>Runs the server as a separate process.</summary>
public sealed class ServerProgram : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-server-program-");
    readonly string[] settings;
    Process process = null!;

    ServerProgram(string[] settings) => this.settings = settings;

    public string Address { get; private set; } = "http://127.0.0.1:0";

    public TimeSpan ProcessorTime
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    public long PrivateMemoryBytes
    {
        get
        {
            process.Refresh();
            return process.PrivateMemorySize64;
        }
    }

    public bool HasEnded => process.HasExited;

    /// <param name="settings">Written as on the command line, for example "--PlayersAtOnce", "5".</param>
    public static async Task<ServerProgram> StartAsync(params string[] settings)
    {
        var connectionString = await TestDatabase.CreatePostgreSqlIfEnabledAsync() ?? "";
        var program = new ServerProgram([.. settings, "--PostgreSql", connectionString]);
        await program.StartProcessAsync();
        return program;
    }

    /// <summary>Also restarts a server that has ended, with the same address and database.</summary>
    public async Task StartProcessAsync()
    {
        process = Process.Start(new ProcessStartInfo("dotnet", [
            Path.Combine(AppContext.BaseDirectory, "Korvu.Server.dll"), "--Address", Address,
            "--DataFolder", folder.FullName,
            "--SignInsPerMinute", "1000000", "--CallsPerSecond", "1000000",
            "--ConnectionsPerAddress", "10000", .. settings])
        { RedirectStandardOutput = true })!;
        var firstLine = await process.StandardOutput.ReadLineAsync()
            ?? throw new InvalidOperationException("The server did not start.");
        // The rest of the output must be read too, or the process would block on a full pipe.
        _ = process.StandardOutput.BaseStream.CopyToAsync(Console.OpenStandardError());
        Address = firstLine.Split(' ').Single(word => word.StartsWith("http")).TrimEnd('.');
    }

    public Task KillAsync()
    {
        process.Kill();
        return process.WaitForExitAsync();
    }

    /// <summary>Asks the server to shut down, as the operating system does.</summary>
    public Task StopAsync()
    {
        // The shell has a built-in `kill`, even where no program of that name is installed.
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
