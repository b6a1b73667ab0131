using System.Text;

namespace Quorvell.GameFramework;

// What the loading screen shows while the services start.
public sealed partial class ServiceProvider
{
    /// <summary>
    /// The mean progress of the services that report it; exactly 1 once all of them have had their first phase.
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
        var onlyReported = BuildKind.IsDevelopment ? gameSettings.ShowFinalLoadingMessagesOnDev
            : gameSettings.ShowFinalLoadingMessagesOnProd;
        var lines = new StringBuilder();
        return Scan(essentialsLoadingServices, service => service.EssentialsLoadingMessage)
            ?? Scan(finalLoadingServices, service => service.FinalLoadingMessage)
            ?? (onlyReported ? "" : lines.ToString());

        // The text that stands alone, where a running service has one.
        string? Scan(LoadingServicesCollection running, Func<IServiceLoadingMessage, string?> messageOf)
        {
            foreach (var service in running.Services)
            {
                if (onlyReported && service is ILoadingScreenService reporting)
                    return string.IsNullOrEmpty(reporting.LoadingScreenMessage) ? null : reporting.LoadingScreenMessage;
                var message = service is IServiceLoadingMessage talking ? messageOf(talking) : null;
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
