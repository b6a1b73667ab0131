using System.Runtime.InteropServices;

namespace Korvu.Game.Startup;

/// <summary>
/// Some settings the runtime reads only from its environment, before any of our code runs. So the game sets them and
/// starts anew in the same process, which takes far less time than they save.
/// </summary>
static class RuntimeSettings
{
    const string CrashReport = "DOTNET_DbgMiniDumpName", Allocation = "glibc.malloc.hugetlb=1:glibc.malloc.arena_max=4";

    /// <summary>
    /// Crashes outside of our code leave a report in this folder. Windows keeps such reports by itself.
    /// </summary>
    public static void Apply(string crashes)
    {
        if (OperatingSystem.IsWindows() || System.Environment.GetEnvironmentVariable(CrashReport) is not null)
            return;
        System.Environment.SetEnvironmentVariable("DOTNET_DbgEnableMiniDump", "1");
        System.Environment.SetEnvironmentVariable("DOTNET_EnableCrashReportOnly", "1");
        System.Environment.SetEnvironmentVariable(CrashReport, Path.Combine(crashes, "crash %p"));
        // A guard over code that is compiled while the game runs, which costs a fifth of its start.
        System.Environment.SetEnvironmentVariable("DOTNET_EnableWriteXorExecute", "0");
        // Linux gives large pictures their memory in pieces of 2 MB instead of 4 KB, and so in a fraction of the time.
        // And threads share a few heaps: each of the fifty that there would be keeps some room for itself.
        const string allocator = "GLIBC_TUNABLES";
        System.Environment.SetEnvironmentVariable(allocator,
            System.Environment.GetEnvironmentVariable(allocator) is { Length: > 0 } own
                ? $"{own}:{Allocation}" : Allocation);

        var program = System.Environment.ProcessPath!;
        var arguments = System.Environment.GetCommandLineArgs();
        // The first argument is the game itself: its library where the runtime's own program was started with it.
        arguments[0] = Path.ChangeExtension(arguments[0], ".dll");
        string?[] line = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [program, .. arguments, null]
            : [program, .. arguments[1..], null];
        var variables = System.Environment.GetEnvironmentVariables();
        // Comes back only where it fails, and then the game runs as it is.
        execve(program, line, [.. variables.Keys.Cast<string>().Select(name => $"{name}={variables[name]}"), null]);
    }

    [DllImport("libc")]
    static extern int execve(string path, string?[] arguments, string?[] environment);
}
