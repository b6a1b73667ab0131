/*
 * Registers CloudFunctions and, by reflection, each concrete CloudFunction in the assembly as a
 * singleton, so that a new function needs only its class.
 */
namespace Korvu.Server.Functions;

public static class CloudFunctionsExtensions
{
    public static void AddCloudFunctions(this IServiceCollection services)
    {
        services.AddSingleton<CloudFunctions>();
        foreach (var type in typeof(CloudFunction).Assembly.GetTypes())
            if (type is { IsAbstract: false } && type.IsAssignableTo(typeof(CloudFunction)))
                services.AddSingleton(typeof(CloudFunction), type);
    }
}
