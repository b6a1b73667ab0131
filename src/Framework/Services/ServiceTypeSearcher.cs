using System.Reflection;
using System.Text;
using Korvu.Engine.Storage;

namespace Quorvell.GameFramework;

/// <summary>Finds all services of the game automatically.</summary>
sealed class ServiceTypeSearcher(GameSettings gameSettings)
{
    List<GameModule>? modules;
    Type[]? allGameTypes;

    /// <summary>All types in the game's assemblies, always in the same order.</summary>
    internal Type[] AllGameTypes => allGameTypes ??= [.. Modules.SelectMany(static module => module.Types)];

    /// <summary>The methods that build the root state machine.</summary>
    internal IEnumerable<MethodInfo> FSMConstructors => Modules.SelectMany(static module => module.FSMConstructors);

    List<GameModule> Modules => modules ??= FindModules();

    bool IsVerbose => gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose;

    /// <summary>If <paramref name="serviceTypes"/> is null, uses all services in the game.</summary>
    internal List<InitServiceData> CreateInitServiceData(bool includeTestServices, IReadOnlyList<Type>? serviceTypes)
    {
        var services = new List<InitServiceData>();
        foreach (var type in serviceTypes ?? FindServiceTypes(includeTestServices))
        {
            if (!type.IsAssignableTo(typeof(Component)))
                services.Add(new InitServiceData(type));
            else if (FindPrefab(type) is { } prefab)
                services.Add(new InitServiceData(type, prefab));
            else if (!type.IsDefined(typeof(OptionalAttribute)))
                throw new InvalidOperationException(
                    $"{type.Name} is a component-based service, but the game settings name neither an object template "
                    + "nor a content address for it");
        }

        foreach (var service in services)
            foreach (var successor in ServiceTypesAttribute.GetTypes<InitPrecedesAttribute>(service.ServiceType))
                if (services.Find(item => item.ServiceType == successor) is { } successorData
                    && !successorData.Dependencies.Contains(service.ServiceType))
                    successorData.Dependencies.Add(service.ServiceType);

        if (IsVerbose)
            LogServices(services);
        return services;
    }

    /// <summary>Classes that are not services but use some, for example with <see cref="InjectAttribute"/>.</summary>
    internal List<Type> FindNonServiceTypes(bool includeTestServices) =>
    [
        .. AllGameTypes.Where(type => type.IsClass && !type.IsAssignableTo(typeof(IService))
            && type.IsDefined(typeof(ServiceTypesAttribute))
            && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute)))),
    ];

    /// <summary>Lists the services as text, with the dependencies of each one indented below it.</summary>
    internal static string DescribeDependencies(IEnumerable<Type> serviceTypes)
    {
        var text = new StringBuilder();
        foreach (var type in serviceTypes)
            AppendWithDependencies(type, []);
        return text.ToString().Trim();

        void AppendWithDependencies(Type type, Stack<Type> dependents)
        {
            text.Append('\n').Append('\t', dependents.Count).Append(dependents.Count > 0 ? "-" : "").Append(type.Name);
            if (dependents.Contains(type))
            {
                text.Append(" # CIRCULAR DEPENDENCY");
                return;
            }
            dependents.Push(type);
            foreach (var dependency in ServiceTypesAttribute.GetTypes<DependsOnAttribute>(type))
                AppendWithDependencies(dependency, dependents);
            dependents.Pop();
        }
    }

    /// <summary>
    /// All service classes. If one service class extends another one, only the derived class is used.
    /// </summary>
    internal List<Type> FindServiceTypes(bool includeTestServices)
    {
        var candidates = AllGameTypes.Where(type => type is { IsClass: true, IsAbstract: false }
            && type.IsAssignableTo(typeof(IService))
            && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute)))).ToList();
        return candidates.FindAll(type => !candidates.Exists(other => other.IsSubclassOf(type)));
    }

    List<GameModule> FindModules()
    {
        var assemblies = GameModule.FindAssemblies()
            .Where(assembly => !gameSettings.ExcludeAssemblies
                .Any(excluded => excluded.IsMatch(assembly.GetName().Name!)))
            .ToList();
        if (IsVerbose)
        {
            var lines = assemblies
                .Select(assembly => (assembly.GetName().Name, TypeCount: GameModule.Get(assembly).Types.Count))
                .OrderByDescending(entry => entry.TypeCount)
                .Select(entry => $"{entry.Name}, total types: {entry.TypeCount}");
            QVLog.Log($"Found {assemblies.Count} non-excluded assemblies:\n{string.Join('\n', lines)}",
                nameof(ServiceProvider));
        }
        return assemblies.ConvertAll(GameModule.Get);
    }

    Func<Template>? FindPrefab(Type type)
    {
        if (gameSettings.ServicePrefabs.FirstOrDefault(prefab => prefab.ServiceType.IsAssignableTo(type)) is { } prefab)
            return () => prefab.Template;
        var service = gameSettings.ServiceAddressables.FirstOrDefault(service => service.ServiceType.Type == type);
        if (service is null)
            return null;
        return () => Resources.Load<Template>(service.ServicePrefabAddressable) ?? throw new InvalidOperationException(
            $"Could not load addressable prefab for service '{type.FullName}' at address: "
            + $"{service.ServicePrefabAddressable}");
    }

    void LogServices(List<InitServiceData> services)
    {
        var types = services.ConvertAll(service => service.ServiceType);
        QVLog.Log(
            $"Found {types.Count} service types (from {AllGameTypes.Length} found game types)\n"
            + $"{DescribeDependencies(types)}",
            nameof(ServiceProvider));

        var assemblies = types.GroupBy(type => type.Assembly.GetName().Name).ToList();
        var descriptions = assemblies.Select(assembly =>
            $"{assembly.Key} ({assembly.Count()})\n{string.Concat(assembly.Select(type => $"\t{type.Name}\n"))}\n");
        QVLog.Log($"{assemblies.Count} assemblies found with service types:\n{string.Concat(descriptions)}",
            nameof(ServiceProvider));
    }
}
