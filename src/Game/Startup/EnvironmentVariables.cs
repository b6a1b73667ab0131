using System.Runtime.InteropServices;

namespace Korvu.Game.Startup;

/// <summary>Restarts the game with environment variables that are only read when a program starts.</summary>
static class EnvironmentVariables
{
    const string CrashPathVariable = "DOTNET_DbgMiniDumpName";

    // `hugetlb` speeds up work on large pictures. `arena_max` limits the memory that threads reserve.
    const string AllocatorOptions = "glibc.malloc.hugetlb=1:glibc.malloc.arena_max=4";

    public static void Set(string crashReportFolder)
    {
        var areVariablesSet = System.Environment.GetEnvironmentVariable(CrashPathVariable) is not null;
        // Windows has no `execve`.
        if (areVariablesSet || OperatingSystem.IsWindows())
            return;
        System.Environment.SetEnvironmentVariable("DOTNET_DbgEnableMiniDump", "1");
        System.Environment.SetEnvironmentVariable("DOTNET_EnableCrashReportOnly", "1");
        System.Environment.SetEnvironmentVariable(CrashPathVariable, Path.Combine(crashReportFolder, "crash %p"));
        // Write-xor-execute protects compiled code, but would slow down the start by 20 percent.
        System.Environment.SetEnvironmentVariable("DOTNET_EnableWriteXorExecute", "0");
        const string allocatorVariable = "GLIBC_TUNABLES";
        System.Environment.SetEnvironmentVariable(allocatorVariable,
            System.Environment.GetEnvironmentVariable(allocatorVariable) is { Length: > 0 } existingOptions
                ? $"{existingOptions}:{AllocatorOptions}" : AllocatorOptions);

        var programPath = System.Environment.ProcessPath!;
        var arguments = System.Environment.GetCommandLineArgs();
        string?[] commandLine = Path.GetFileNameWithoutExtension(programPath) == "dotnet"
            // `dotnet` expects the game's library as its first argument.
            ? [programPath, Path.ChangeExtension(arguments[0], ".dll"), .. arguments[1..], null]
            : [programPath, .. arguments[1..], null];
        var environment = System.Environment.GetEnvironmentVariables();
        // `execve` returns only if it fails. The game then continues without the new variables.
        execve(programPath, commandLine,
            [.. environment.Keys.Cast<string>().Select(name => $"{name}={environment[name]}"), null]);
    }

    [DllImport("libc")]
    static extern int execve(string path, string?[] arguments, string?[] environment);
}
