/*
 * Finds the service classes in the scanned assemblies and prepares the data from which the
 * provider creates them. CreateInitServiceData is the main path: it takes the given types or those
 * from FindServiceTypes, attaches a template loader to each component and turns InitPrecedes
 * attributes into dependencies. The assembly scan runs on first use and its result is kept, so
 * later queries share it. With verbose logging, the assemblies and the dependency tree are also
 * logged.
 */
using System.Reflection;
using System.Text;
using Korvu.Engine.Storage;

namespace Quorvell.GameFramework;

sealed class ServiceTypeSearcher(GameSettings gameSettings)
{
    List<ScannedAssembly>? scannedAssemblies;
    Type[]? allGameTypes;

    internal Type[] AllGameTypes =>
        allGameTypes ??= [.. ScannedAssemblies.SelectMany(static assembly => assembly.Types)];

    internal IEnumerable<MethodInfo> FSMBuildMethods =>
        ScannedAssemblies.SelectMany(static assembly => assembly.FSMBuildMethods);

    List<ScannedAssembly> ScannedAssemblies => scannedAssemblies ??= ScanAssemblies();

    bool IsLoggingVerbose => gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose;

    internal List<InitServiceData> CreateInitServiceData(bool includeTestServices, IReadOnlyList<Type>? serviceTypes)
    {
        var services = new List<InitServiceData>();
        foreach (var type in serviceTypes ?? FindServiceTypes(includeTestServices))
        {
            // A class that is not a component is created by its constructor and needs no template.
            // A component without one is skipped if it has OptionalAttribute and otherwise stops
            // the start-up.
            if (!type.IsAssignableTo(typeof(Component)))
                services.Add(new InitServiceData(type));
            else if (FindTemplateLoader(type) is { } loadTemplate)
                services.Add(new InitServiceData(type, loadTemplate));
            else if (!type.IsDefined(typeof(OptionalAttribute)))
                throw new InvalidOperationException(
                    $"{type.Name} is a component-based service, but the game settings name neither an object template "
                    + "nor a content address for it");
        }

        // Reverses each InitPrecedes into a dependency: if A precedes B, A is added to the
        // dependencies of B. This needs the complete list, since B may come before A. Successors
        // are matched by exact class, and those not in the list are ignored. The added entry
        // affects only the order, because field injection reads the attributes themselves.
        foreach (var service in services)
            foreach (var successor in ServiceReferenceAttribute.GetTypes<InitPrecedesAttribute>(service.ServiceType))
                if (services.Find(item => item.ServiceType == successor) is { } successorData
                    && !successorData.Dependencies.Contains(service.ServiceType))
                    successorData.Dependencies.Add(service.ServiceType);

        if (IsLoggingVerbose)
            LogServices(services);
        return services;
    }

    /// <summary>Finds classes that use services without being services.</summary>
    internal List<Type> FindNonServiceTypes(bool includeTestServices) =>
    [
        .. AllGameTypes.Where(type => type.IsClass && !type.IsAssignableTo(typeof(IService))
            && type.IsDefined(typeof(ServiceReferenceAttribute))
            && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute)))),
    ];

    internal static string DescribeDependencies(IEnumerable<Type> serviceTypes)
    {
        var text = new StringBuilder();
        foreach (var type in serviceTypes)
            AppendWithDependencies(type, []);
        return text.ToString().Trim();

        void AppendWithDependencies(Type type, Stack<Type> dependents)
        {
            text.Append('\n').Append('\t', dependents.Count).Append(dependents.Count > 0 ? "-" : "").Append(type.Name);
            // The stack holds only the path from the root to this type, so a service used by two
            // branches is printed twice without a mark. If A and B depend on each other, the lines
            // for A are "A", "-B" with one tab and "-A # CIRCULAR DEPENDENCY" with two. Returning
            // here is what ends the recursion.
            if (dependents.Contains(type))
            {
                text.Append(" # CIRCULAR DEPENDENCY");
                return;
            }
            dependents.Push(type);
            foreach (var dependency in ServiceReferenceAttribute.GetTypes<DependsOnAttribute>(type))
                AppendWithDependencies(dependency, dependents);
            dependents.Pop();
        }
    }

    /// <summary>If one service class extends another one, only the derived class is returned.</summary>
    internal List<Type> FindServiceTypes(bool includeTestServices)
    {
        var candidates = AllGameTypes.Where(type => type is { IsClass: true, IsAbstract: false }
            && type.IsAssignableTo(typeof(IService))
            && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute)))).ToList();
        // Test services are filtered out before this step. A test class that extends a real
        // service therefore replaces it only if includeTestServices is true.
        return candidates.FindAll(type => !candidates.Exists(other => other.IsSubclassOf(type)));
    }

    List<ScannedAssembly> ScanAssemblies()
    {
        // Exclusion patterns are matched against the simple assembly name, without version or
        // culture.
        var assemblies = ScannedAssembly.FindAssemblies()
            .Where(assembly => !gameSettings.ExcludeAssemblies
                .Any(excluded => excluded.IsMatch(assembly.GetName().Name!)))
            .ToList();
        if (IsLoggingVerbose)
        {
            var lines = assemblies
                .Select(assembly => (assembly.GetName().Name, TypeCount: ScannedAssembly.Get(assembly).Types.Count))
                .OrderByDescending(entry => entry.TypeCount)
                .Select(entry => $"{entry.Name}, total types: {entry.TypeCount}");
            QVLog.Log($"Found {assemblies.Count} non-excluded assemblies:\n{string.Join('\n', lines)}",
                nameof(ServiceProvider));
        }
        return assemblies.ConvertAll(ScannedAssembly.Get);
    }

    Func<Template>? FindTemplateLoader(Type type)
    {
        // Prefabs take precedence over addressables. A prefab also matches if its service class is
        // derived from the requested type, whereas an addressable must name exactly that type.
        if (gameSettings.ServicePrefabs.FirstOrDefault(prefab => prefab.ServiceType.IsAssignableTo(type)) is { } prefab)
            return () => prefab.Template;
        var addressable = gameSettings.ServiceAddressables.FirstOrDefault(item => item.ServiceType.Type == type);
        if (addressable is null)
            return null;
        // The load is deferred until the provider creates the service, so a wrong address fails
        // there and not during the search.
        return () => Resources.Load<Template>(addressable.ServicePrefabAddressable)
            ?? throw new InvalidOperationException(
                $"Could not load addressable prefab for service '{type.FullName}' at address: "
                + $"{addressable.ServicePrefabAddressable}");
    }

    void LogServices(List<InitServiceData> services)
    {
        var types = services.ConvertAll(service => service.ServiceType);
        QVLog.Log(
            $"Found {types.Count} service types (from {AllGameTypes.Length} found game types)\n"
            + $"{DescribeDependencies(types)}",
            nameof(ServiceProvider));

        var typesByAssembly = types.GroupBy(type => type.Assembly.GetName().Name).ToList();
        // Two classes A and B in one assembly give its name followed by "(2)", then one indented
        // line for each class and a blank line.
        var descriptions = typesByAssembly.Select(group =>
            $"{group.Key} ({group.Count()})\n{string.Concat(group.Select(type => $"\t{type.Name}\n"))}\n");
        QVLog.Log($"{typesByAssembly.Count} assemblies found with service types:\n{string.Concat(descriptions)}",
            nameof(ServiceProvider));
    }
}
