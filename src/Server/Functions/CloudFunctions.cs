/*
 * Finds a function by the exact name of its class, including upper and lower case; two classes of
 * the same name would make the constructor throw.
 */
using Korvu.Records.Calls;
using Korvu.Server.Web;

namespace Korvu.Server.Functions;

public sealed class CloudFunctions(IEnumerable<CloudFunction> functions)
{
    readonly Dictionary<string, CloudFunction> functionsByName =
        functions.ToDictionary(function => function.GetType().Name);

    public CloudFunction Find(string name) =>
        functionsByName.TryGetValue(name, out var function)
            ? function
            : throw new CallException(CallError.NotFound, "There is no such function.");
}
