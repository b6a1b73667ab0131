using System.Text;

namespace Quorvell.GameFramework;

// Calculates the progress for the loading screen.
public sealed partial class ServiceProvider
{
    /// <summary>The average progress of all services that report it, from 0 to 1.</summary>
    public static float PercentLoaded
    {
        get
        {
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

    /// <summary>The share of services that have completed the first phase of initialisation, from 0 to 1.</summary>
    public static float PercentServicesLoaded =>
        Instance is { services.Count: > 0 } provider
        ? (float)provider.initCompleteServices.Count / provider.services.Count : 0;

    public static string LoadingServicesMessage => Instance?.GetLoadingMessage() ?? "";

    string GetLoadingMessage()
    {
        var showsOneMessage = BuildKind.IsDevelopment ? gameSettings.ShowFinalLoadingMessagesOnDev
            : gameSettings.ShowFinalLoadingMessagesOnProd;
        var lines = new StringBuilder();
        return FindMessage(essentialsLoadingServices, service => service.EssentialsLoadingMessage)
            ?? FindMessage(finalLoadingServices, service => service.FinalLoadingMessage)
            ?? (showsOneMessage ? "" : lines.ToString());

        // Returns a message that is shown alone, for example one that begins with "!". Adds all others to "lines".
        string? FindMessage(
            LoadingServicesCollection loadingServices, Func<IServiceLoadingMessage, string?> getMessage)
        {
            foreach (var service in loadingServices.Services)
            {
                if (showsOneMessage && service is ILoadingScreenService reporter)
                    return string.IsNullOrEmpty(reporter.LoadingScreenMessage) ? null : reporter.LoadingScreenMessage;
                var message = service is IServiceLoadingMessage messageSource ? getMessage(messageSource) : null;
                if (string.IsNullOrWhiteSpace(message))
                    continue;
                if (message[0] == '!')
                    return message.Length > 1 ? message[1..] : null;
                lines.AppendLine(message);
            }
            return null;
        }
    }
}
