using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvell.GameFramework;

/// <summary>
/// A module that knows the framework, and what the framework looks for in it. Looking through it takes time, so it
/// happens once.
/// </summary>
sealed class GameModule
{
    static readonly ConcurrentDictionary<Assembly, Lazy<GameModule>> Known = new();

    GameModule(Assembly module)
    {
        Types = module.GetTypes();
        // What the compiler adds for lambdas and the like makes up most of the types, and marks nothing.
        FSMConstructors = [.. Types.Where(static type => !type.Name.Contains('<'))
            .SelectMany(static type => type.GetMethods(
                    BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static method => method.IsDefined(typeof(FSMContructorAttribute), inherit: false))];
    }

    internal IReadOnlyList<Type> Types { get; }

    /// <summary>The methods that are marked to build a part of the root machine.</summary>
    internal IReadOnlyList<MethodInfo> FSMConstructors { get; }

    internal static GameModule Of(Assembly module) =>
        Known.GetOrAdd(module, static module => new(() => new(module))).Value;

    /// <summary>
    /// Those of the game, in an order that is the same in each run. What does not refer to the framework can neither
    /// hold a service nor ask for one.
    /// </summary>
    internal static IEnumerable<Assembly> FindAll()
    {
        var framework = typeof(IService).Assembly;
        LoadSiblings(framework);
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(module => module == framework
                || !module.IsDynamic && module.GetReferencedAssemblies()
                    .Any(used => used.Name == framework.GetName().Name))
            .OrderBy(module => module.GetName().Name, StringComparer.Ordinal);
    }

    /// <summary>A project that only holds services is named by nobody, so the runtime would never load it.</summary>
    static void LoadSiblings(Assembly framework)
    {
        var family = framework.GetName().Name!.Split('.')[0] + ".";
        // The program's own, not whatever else lies in its folder.
        foreach (var file in ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator))
            if (Path.GetFileName(file).StartsWith(family, StringComparison.Ordinal))
                Assembly.Load(Path.GetFileNameWithoutExtension(file));
    }
}
