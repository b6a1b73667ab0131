using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>The server as a program of its own, with an empty database.</summary>
public sealed class ServerProcess : IDisposable
{
    readonly Process process;
    readonly DirectoryInfo folder;

    ServerProcess(Process process, DirectoryInfo folder, string address) =>
        (this.process, this.folder, Address) = (process, folder, address);

    public string Address { get; }

    /// <summary>What it has cost so far, which tells more than the clock on a busy machine.</summary>
    public TimeSpan ProcessorTime
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    public static async Task<ServerProcess> StartAsync()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var process = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                Path.Combine(AppContext.BaseDirectory, "Korvu.Server.dll"), "--Address", "http://127.0.0.1:0",
                "--DataFolder", folder.FullName, "--SignInsPerMinute", "1000000", "--CallsPerSecond", "1000000",
            },
            RedirectStandardOutput = true,
        })!;
        var greeting = await process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server did not start.");
        // Whatever else it says is wanted too, and a full pipe would stop it.
        _ = process.StandardOutput.BaseStream.CopyToAsync(Console.OpenStandardError());
        return new ServerProcess(process, folder, greeting.Split(' ').Single(word => word.StartsWith("http")).TrimEnd('.'));
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        folder.Delete(recursive: true);
    }
}
