// Measures by name: `dotnet run -c Release --project tests/Benchmarks -- NAME...`, all of them without a name.
using System.Reflection;
using Korvu.Benchmarks;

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
