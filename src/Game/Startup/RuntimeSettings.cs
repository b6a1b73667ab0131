using System.Runtime.InteropServices;

namespace Korvu.Game.Startup;

/// <summary>
/// Sets environment variables for the .NET runtime. The runtime reads them only when it starts, so the program restarts
/// itself in the same process.
/// </summary>
static class RuntimeSettings
{
    const string CrashReportVariable = "DOTNET_DbgMiniDumpName";

    /// <summary>
    /// Memory pages of 2 MB instead of 4 KB make large pictures much faster. `arena_max` limits how much memory the
    /// threads reserve.
    /// </summary>
    const string AllocatorOptions = "glibc.malloc.hugetlb=1:glibc.malloc.arena_max=4";

    /// <summary>Restarts the program with the settings. Reports of native crashes are saved in this folder.</summary>
    public static void ApplyByRestarting(string crashReportFolder)
    {
        // Windows saves crash reports itself. The variable exists if the program has already been restarted.
        if (OperatingSystem.IsWindows() || System.Environment.GetEnvironmentVariable(CrashReportVariable) is not null)
            return;
        System.Environment.SetEnvironmentVariable("DOTNET_DbgEnableMiniDump", "1");
        System.Environment.SetEnvironmentVariable("DOTNET_EnableCrashReportOnly", "1");
        System.Environment.SetEnvironmentVariable(CrashReportVariable, Path.Combine(crashReportFolder, "crash %p"));
        // Turns off a protection of compiled code that slows down the start by 20 percent.
        System.Environment.SetEnvironmentVariable("DOTNET_EnableWriteXorExecute", "0");
        const string allocatorVariable = "GLIBC_TUNABLES";
        System.Environment.SetEnvironmentVariable(allocatorVariable,
            System.Environment.GetEnvironmentVariable(allocatorVariable) is { Length: > 0 } existingOptions
                ? $"{existingOptions}:{AllocatorOptions}" : AllocatorOptions);

        var program = System.Environment.ProcessPath!;
        var arguments = System.Environment.GetCommandLineArgs();
        // `dotnet` expects the game's library as its first argument.
        arguments[0] = Path.ChangeExtension(arguments[0], ".dll");
        string?[] commandLine = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [program, .. arguments, null]
            : [program, .. arguments[1..], null];
        var variables = System.Environment.GetEnvironmentVariables();
        // `execve` returns only if it fails. The game then continues without the settings.
        execve(program, commandLine,
            [.. variables.Keys.Cast<string>().Select(name => $"{name}={variables[name]}"), null]);
    }

    [DllImport("libc")]
    static extern int execve(string path, string?[] arguments, string?[] environment);
}
