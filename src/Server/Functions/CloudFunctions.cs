using Korvu.Records.Calls;
using Korvu.Server.Web;

namespace Korvu.Server.Functions;

/// <summary>All functions by name.</summary>
public sealed class CloudFunctions(IEnumerable<CloudFunction> functions)
{
    readonly Dictionary<string, CloudFunction> byName = functions.ToDictionary(function => function.GetType().Name);

    public CloudFunction Find(string name) =>
        byName.TryGetValue(name, out var function)
            ? function
            : throw new CallException(CallError.NotFound, "There is no such function.");
}
