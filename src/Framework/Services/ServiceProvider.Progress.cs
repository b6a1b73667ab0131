using System.Text;

namespace Quorvell.GameFramework;

// Calculates the progress for the loading screen.
public sealed partial class ServiceProvider
{
    /// <summary>
    /// The average progress of all services that report it, from 0 to 1. It is exactly 1 when they have completed the
    /// first phase.
    /// </summary>
    public static float PercentLoaded
    {
        get
        {
            var (sum, count) = (0f, 0);
            foreach (var service in Instance?.services ?? [])
            {
                if (service is not ILoadingScreenService reporting)
                    continue;
                count++;
                if (Instance!.initCompleteServices.Contains(service))
                    sum++;
                else if (Instance.essentialsLoadingServices.ContainsService(service))
                    sum += reporting.PercentComplete;
            }
            return count == 0 ? 0 : Math.Clamp(sum / count, 0, 1);
        }
    }

    public static float PercentServicesLoaded =>
        Instance is { services.Count: > 0 } provider
        ? (float)provider.initCompleteServices.Count / provider.services.Count : 0;

    public static string LoadingServicesMessage => Instance?.DescribeLoading() ?? "";

    string DescribeLoading()
    {
        var onlyLoadingScreenServices = BuildKind.IsDevelopment ? gameSettings.ShowFinalLoadingMessagesOnDev
            : gameSettings.ShowFinalLoadingMessagesOnProd;
        var lines = new StringBuilder();
        return FindMessage(essentialsLoadingServices, service => service.EssentialsLoadingMessage)
            ?? FindMessage(finalLoadingServices, service => service.FinalLoadingMessage)
            ?? (onlyLoadingScreenServices ? "" : lines.ToString());

        // Adds the messages of the services to the lines. If one message replaces all others, returns only that one.
        string? FindMessage(LoadingServicesCollection running, Func<IServiceLoadingMessage, string?> getMessage)
        {
            foreach (var service in running.Services)
            {
                if (onlyLoadingScreenServices && service is ILoadingScreenService reporting)
                    return string.IsNullOrEmpty(reporting.LoadingScreenMessage) ? null : reporting.LoadingScreenMessage;
                var message = service is IServiceLoadingMessage withMessage ? getMessage(withMessage) : null;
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
