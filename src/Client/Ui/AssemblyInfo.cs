using Avalonia.Metadata;

// Our own controls stand in templates without a prefix: <Icon Kind="resign" />.
[assembly: XmlnsDefinition("https://github.com/avaloniaui", "Mochuan.Client.Ui")]
[assembly: XmlnsDefinition("https://github.com/avaloniaui", "Mochuan.Client.Ui.Board")]
