using System.Runtime.InteropServices;

namespace Korvu.Game.Startup;

/// <summary>
/// Sets environment variables that the .NET runtime reads before any other code, and restarts the program in the same
/// process. The restart takes far less time than the settings save.
/// </summary>
static class RuntimeSettings
{
    const string CrashReportVariable = "DOTNET_DbgMiniDumpName",
        AllocatorOptions = "glibc.malloc.hugetlb=1:glibc.malloc.arena_max=4";

    /// <summary>Saves crash reports for native code in this folder. Windows does this by itself.</summary>
    public static void Apply(string folder)
    {
        if (OperatingSystem.IsWindows() || System.Environment.GetEnvironmentVariable(CrashReportVariable) is not null)
            return;
        System.Environment.SetEnvironmentVariable("DOTNET_DbgEnableMiniDump", "1");
        System.Environment.SetEnvironmentVariable("DOTNET_EnableCrashReportOnly", "1");
        System.Environment.SetEnvironmentVariable(CrashReportVariable, Path.Combine(folder, "crash %p"));
        // This security feature for compiled code would make the start 20 percent slower.
        System.Environment.SetEnvironmentVariable("DOTNET_EnableWriteXorExecute", "0");
        // Large pictures get memory in pages of 2 MB instead of 4 KB, which is much faster. The number of heaps is
        // limited, because each of them reserves additional memory.
        const string allocator = "GLIBC_TUNABLES";
        System.Environment.SetEnvironmentVariable(allocator,
            System.Environment.GetEnvironmentVariable(allocator) is { Length: > 0 } existing
                ? $"{existing}:{AllocatorOptions}" : AllocatorOptions);

        var program = System.Environment.ProcessPath!;
        var arguments = System.Environment.GetCommandLineArgs();
        // The first argument must be the game's library if it was started through `dotnet`.
        arguments[0] = Path.ChangeExtension(arguments[0], ".dll");
        string?[] commandLine = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [program, .. arguments, null]
            : [program, .. arguments[1..], null];
        var variables = System.Environment.GetEnvironmentVariables();
        // Only returns if it fails. The game then continues without the settings.
        execve(program, commandLine,
            [.. variables.Keys.Cast<string>().Select(name => $"{name}={variables[name]}"), null]);
    }

    [DllImport("libc")]
    static extern int execve(string path, string?[] arguments, string?[] environment);
}
