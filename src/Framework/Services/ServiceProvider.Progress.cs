/*
 * Works out what a loading screen can show during start-up: two progress fractions and one
 * message. Each read computes them afresh from the service list, the set of initialised services
 * and the two loading collections, so no progress is stored here. Without a provider, the
 * fractions are 0 and the message is empty.
 */
using System.Text;

namespace Quorvell.GameFramework;

public sealed partial class ServiceProvider
{
    /// <summary>From 0 to 1. Only includes services that report their progress.</summary>
    public static float PercentLoaded
    {
        get
        {
            // A completed reporter counts 1, a loading one its own fraction and a waiting one 0.
            // With one of each and the loading one at 0.5, the result is 1.5 / 3 = 0.5.
            var (sum, count) = (0f, 0);
            foreach (var service in Instance?.services ?? [])
            {
                if (service is not ILoadingScreenService reporter)
                    continue;
                count++;
                if (Instance!.initCompleteServices.Contains(service))
                    sum++;
                else if (Instance.essentialsLoadingServices.ContainsService(service))
                    sum += reporter.PercentComplete;
            }
            return count == 0 ? 0 : Math.Clamp(sum / count, 0, 1);
        }
    }

    /// <summary>The share of services that have completed <c>InitEssentials</c>, from 0 to 1.</summary>
    public static float PercentServicesLoaded =>
        Instance is { services.Count: > 0 } provider
        ? (float)provider.initCompleteServices.Count / provider.services.Count : 0;

    public static string LoadingServicesMessage => Instance?.GetLoadingMessage() ?? "";

    string GetLoadingMessage()
    {
        var showOnlyLoadingScreenMessage = BuildKind.IsDevelopment ? gameSettings.ShowFinalLoadingMessagesOnDev
            : gameSettings.ShowFinalLoadingMessagesOnProd;
        var messageLines = new StringBuilder();
        // A null from the essentials phase passes control to the final phase. Both calls append to
        // the same builder, so it must be read last.
        return CollectMessages(essentialsLoadingServices, service => service.EssentialsLoadingMessage)
            ?? CollectMessages(finalLoadingServices, service => service.FinalLoadingMessage)
            ?? (showOnlyLoadingScreenMessage ? "" : messageLines.ToString());

        string? CollectMessages(
            LoadingServicesCollection loadingServices, Func<IServiceLoadingMessage, string?> getMessage)
        {
            foreach (var service in loadingServices.Services)
            {
                // With the flag set, the first loading ILoadingScreenService reached decides the
                // result for its collection.
                if (showOnlyLoadingScreenMessage && service is ILoadingScreenService reporter)
                    return string.IsNullOrEmpty(reporter.LoadingScreenMessage) ? null : reporter.LoadingScreenMessage;
                var message = service is IServiceLoadingMessage messageSource ? getMessage(messageSource) : null;
                if (string.IsNullOrWhiteSpace(message))
                    continue;
                // A message that begins with "!" replaces all others.
                if (message[0] == '!')
                    return message.Length > 1 ? message[1..] : null;
                messageLines.AppendLine(message);
            }
            return null;
        }
    }
}
