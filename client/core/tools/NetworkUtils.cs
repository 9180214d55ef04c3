/*
 * Goes through the wireless and Ethernet interfaces in the order the system lists them and takes
 * the first IPv4 address. With several adapters the first one listed wins; with no match the text
 * is empty.
 */
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Client.Core.Tools;

public static class NetworkUtils
{
    /// <summary>This computer's address in its own network, or nothing.</summary>
    public static string GetLocalIPAddress() =>
        NetworkInterface.GetAllNetworkInterfaces()
            .Where(network => network.NetworkInterfaceType is NetworkInterfaceType.Wireless80211 or NetworkInterfaceType.Ethernet)
            .SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .FirstOrDefault(address => address.Address.AddressFamily == AddressFamily.InterNetwork)
            ?.Address.ToString() ?? string.Empty;
}
