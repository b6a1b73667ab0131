// Runs the measurements with the given names. Without a name, all run except `soak`, `evening` and `again`:
// `dotnet run -c Release --project tests/Benchmarks -- NAME...`
using System.Reflection;
using Korvu.Benchmarks;
using Korvu.Benchmarks.Evening;
using Korvu.Benchmarks.Soak;

// The commands are checked before the benchmarks, because their names belong to no benchmark
// class. Each gets the arguments after its name, and its return value becomes the exit code.
if (args is ["soak", ..])
    return SoakCommand.Run(args[1..]);
if (args is ["soak-device", ..])
    return SoakDevice.Run(args[1..]);
if (args is ["again", ..])
    return ReplayCommand.Run(args[1..]);
if (args is ["evening", ..])
    return EveningCommand.Run(args[1..]);
if (args is ["evening-other", ..])
    return EveningCommand.RunAsSecondGame(args[1..]);

// A new benchmark needs no registration: a concrete class with IBenchmark and a constructor
// without parameters is found here. The names are compared without regard to case, and only chosen
// classes are instantiated.
var benchmarks = Assembly.GetExecutingAssembly().GetTypes()
    .Where(type => type.IsAssignableTo(typeof(IBenchmark)) && type is { IsInterface: false, IsAbstract: false })
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .Where(type => args.Length == 0 || args.Contains(type.Name, StringComparer.OrdinalIgnoreCase))
    .Select(type => (IBenchmark)Activator.CreateInstance(type)!)
    .ToList();

if (benchmarks.Count == 0)
{
    Console.Error.WriteLine("No benchmark has that name.");
    return 1;
}

Console.WriteLine($"{System.Environment.ProcessorCount} cores");
foreach (var benchmark in benchmarks)
    Console.WriteLine($"{benchmark.GetType().Name}: {benchmark.Run()}");
return 0;
